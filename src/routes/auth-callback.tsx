export { SignInReturnPage as default } from "@/shell/sign-in/return-page";
