export { MyOetv as default } from "@/oetv/me/my-oetv";
