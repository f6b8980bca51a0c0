export { About as default } from "@/shell/account/about/about";
