export { GltaSeason as default } from "@/season/glta/glta-season";
