export { Verbaende as default } from "@/shell/onboarding/verbaende";
