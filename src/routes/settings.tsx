export { Settings as default } from "@/shell/account/settings/settings";
