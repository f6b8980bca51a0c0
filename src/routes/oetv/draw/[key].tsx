export { DrawMatchScreen as default } from "@/oetv/draw/draw-match-screen";
