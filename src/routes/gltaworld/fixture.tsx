export { GltaFixtureScreen as default } from "@/glta/draw/fixture-screen";
