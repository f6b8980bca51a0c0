export { Claim as default } from "@/social/claim/claim";
