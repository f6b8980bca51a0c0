export { AuthLayout as default } from "@/shell/start/auth-layout";
