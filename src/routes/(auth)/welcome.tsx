export { Welcome as default } from "@/shell/sign-in/welcome";
