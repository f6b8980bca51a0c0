export { Verify as default } from "@/shell/sign-in/verify";
