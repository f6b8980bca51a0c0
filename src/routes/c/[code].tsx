export { ClaimCodeLink as default } from "@/social/claim/claim-code-link";
