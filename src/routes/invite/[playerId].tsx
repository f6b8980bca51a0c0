export { InviteGuest as default } from "@/social/claim/invite-guest";
