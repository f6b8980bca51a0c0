export { Compose as default } from "@/social/compose/compose";
