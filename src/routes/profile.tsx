export { Konto as default } from "@/shell/account/hub/konto";
