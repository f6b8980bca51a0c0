export { Admin as default } from "@/shell/account/admin/admin";
