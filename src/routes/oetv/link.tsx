export { OetvLink as default } from "@/oetv/link/oetv-link";
