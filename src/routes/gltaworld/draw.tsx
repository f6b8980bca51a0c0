export { GltaDrawTree as default } from "@/glta/draw/draw-tree";
