/*
 * Supplies the translated wording shared by the pages about a match, from the head line to the
 * names of the tabs. Both hooks take their texts from the current translation, and the parts of a
 * line are joined by `dotted`.
 */
import { dotted } from "@/common/dotted";
import { tagVersalien } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import type { Choice } from "@/ui/primitives/choice";
import type { MatchFileSource, MatchFileStatus, MatchFileTab } from "../types";

type Text = string | null | undefined;

const zeile = (teile: readonly Text[]): string => dotted(...teile);

/** How the pages about one match word what they have in common. */
export function useAkteTexte() {
  const t = useT();
  return {
    kopfZeile: (datum: Text, teile: readonly Text[]): string =>
      zeile([tagVersalien(datum, t("va.gemeinsam.monateKurz")), ...teile]),
    // The key is built from the value, so a new status needs its text under `va.matchakte.status`,
    // and likewise a new source below.
    statusWort: (status: MatchFileStatus): string => t(`va.matchakte.status.${status}`),
    quelle: (quelle: MatchFileSource): string => t(`va.matchakte.quelle.${quelle}`),
    /** `welt` is what the match was rated in; a match for fun has none. */
    untertitel: (welt: string | null, doppel: boolean): string =>
      t("va.matchakte.untertitel", {
        welt: welt ?? t("va.matchakte.fun"),
        disziplin: t(doppel ? "va.gemeinsam.doppel" : "va.gemeinsam.einzel"),
      }),
    endetMit: (stand: string): string => t("va.matchakte.endetMit", { stand }),
  };
}

/**
 * The order here is the order of the tabs. The values stay the same in every language, and only
 * the labels are translated.
 */
export function useAkteReiter(): Choice<MatchFileTab>[] {
  const t = useT();
  return [
    { value: "overview", label: t("va.matchakte.reiter.ueberblick") },
    { value: "stats", label: t("va.matchakte.reiter.analyse") },
    { value: "timeline", label: t("va.matchakte.reiter.verlauf") },
  ];
}
