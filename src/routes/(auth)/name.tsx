export { NameStep as default } from "@/shell/sign-in/name-step";
