export { ProfileSetup as default } from "@/shell/onboarding/profile-setup/profile-setup";
