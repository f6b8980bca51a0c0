import type { PostVisibility } from "../posts/types";

/** Who can see a post, from fewest to most, with what stands for it. */
export const SICHTBARKEIT = [
  { value: "private", icon: "lock-outline", label: "result.visPrivate" },
  { value: "friends", icon: "account-multiple-outline", label: "result.visFriends" },
  { value: "public", icon: "earth", label: "compose.visPublic" },
] as const satisfies readonly { value: PostVisibility; [part: string]: string }[];

export const visibilityOf = (visibility: PostVisibility) =>
  SICHTBARKEIT.find(({ value }) => value === visibility) ?? SICHTBARKEIT[1];
