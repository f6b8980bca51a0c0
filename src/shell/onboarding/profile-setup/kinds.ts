import type { TextKey } from "@/i18n/translate";
import type { RatingSystemId } from "@/store/types";
import type { IconName } from "@/ui/kit/icon";

interface Kind {
  key: string;
  icon: IconName;
  title: TextKey;
  caption: TextKey;
  /** What the app then shows with matches; fun matches have none. */
  ratingSystem?: RatingSystemId;
  /** Where the value of that rating comes from. */
  note?: TextKey;
}

/** The ways to play that the setup asks about. */
export const KINDS = [
  { key: "fun", icon: "tennis", title: "psetup.optFun", caption: "psetup.optFunSub" },
  {
    key: "itn",
    icon: "chart-line",
    title: "psetup.optItn",
    caption: "psetup.optItnSub",
    ratingSystem: "itn",
    note: "psetup.itnNote",
  },
  {
    key: "lk",
    icon: "chart-bar",
    title: "psetup.optLk",
    caption: "psetup.optLkSub",
    ratingSystem: "lk",
    note: "psetup.lkNote",
  },
  {
    key: "swiss",
    icon: "chart-box-outline",
    title: "psetup.optSwiss",
    caption: "psetup.optSwissSub",
    ratingSystem: "swiss",
    note: "psetup.swissNote",
  },
  {
    key: "glta",
    icon: "trophy-outline",
    title: "psetup.optGlta",
    caption: "psetup.optGltaSub",
    ratingSystem: "glta",
  },
] as const satisfies readonly Kind[];

export type KindKey = (typeof KINDS)[number]["key"];
export type SetupStep = "kind" | "rating" | "location";

export const stepsFor = (kinds: readonly KindKey[]): SetupStep[] =>
  kinds.includes("glta") ? ["kind", "rating", "location"] : ["kind", "location"];

const ORDER = ["itn", "lk", "glta", "swiss"] as const;

/** The rating systems shown so far and those of the chosen kinds. */
export const withRatingSystems = (
  before: readonly RatingSystemId[],
  kinds: readonly KindKey[],
): RatingSystemId[] => [...new Set([...before, ...ORDER.filter((system) => kinds.includes(system))])];
