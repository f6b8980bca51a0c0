export { ProfileEdit as default } from "@/shell/account/edit/profile-edit";
