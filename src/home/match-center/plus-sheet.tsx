/*
 * Offers the ways to start a match in one sheet: suggested federation matches first, then a free
 * recording, then entering a result alone. The last two open the same setup screen, and the modus
 * parameter tells them apart. For a suggestion, aktionFuerVorschlag decides from the recordings
 * and the account where the press leads. Every choice goes through openHref.
 */
import { type Href, useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import {
  aktionFuerVorschlag,
  type FixtureSuggestion,
  type SuggestionLocalState,
} from "@/draw-matches/suggestions";
import { useT } from "@/i18n/provider";
import { Sheet } from "@/ui/kit/sheet";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { dayText } from "../next-match/next-match-row";

/**
 * What PlusSheet does not use itself it hands on as the rest of its props, so a new field in
 * Suggested reaches PlusVorschlaege without a change there.
 */
export interface PlusSheetProps extends Suggested {
  open: boolean;
  onClose: () => void;
}

interface Suggested {
  vorschlaege: readonly FixtureSuggestion[];
  /** The recordings on this device. */
  lokal: SuggestionLocalState;
  /** The signed-in account. */
  owner: string | null;
}

/** Where every match begins: the next federation matches, a free one, or a result alone. */
export function PlusSheet({ open, onClose, ...suggested }: PlusSheetProps) {
  const t = useT();
  const router = useRouter();
  // Closes first, so the sheet does not stay open behind the new screen when the user comes back.
  const openHref = (ziel: Href) => {
    onClose();
    router.push(ziel);
  };
  return (
    <Sheet open={open} onClose={onClose} title={t("va.matches.plusSheet.titel")}>
      <PlusVorschlaege {...suggested} onWahl={openHref} />
      <ActionRow
        icon="record-circle-outline"
        label={t("va.matches.plusSheet.aufzeichnen")}
        caption={t("va.matches.plusSheet.fun")}
        onPress={() => openHref("/setup")}
      />
      <ActionRow
        icon="pencil-outline"
        label={t("va.matches.plusSheet.nachtragen")}
        caption={t("va.matches.plusSheet.fun")}
        divider={false}
        onPress={() => openHref({ pathname: "/setup", params: { modus: "ergebnis" } })}
      />
    </Sheet>
  );
}

/**
 * Keyed by the art that aktionFuerVorschlag returns; one without an entry here would break the
 * row. A null text adds nothing to the caption.
 */
const ACTIONS = {
  aufzeichnen: { icon: "record-circle-outline", text: null },
  fortsetzen: { icon: "play-outline", text: "va.matches.plusSheet.laeuft" },
  oeffnen: { icon: "history", text: "va.matches.plusSheet.aufgezeichnet" },
  zurPartie: { icon: "calendar-blank-outline", text: null },
} as const;

/** The federation matches to record next. */
export function PlusVorschlaege({
  vorschlaege,
  lokal,
  owner,
  onWahl,
}: Suggested & { onWahl: (ziel: Href) => void }) {
  const t = useT();
  // What a press does depends on the recordings, and must not change under the finger.
  if (vorschlaege.length === 0 || lokal.loading) return null;
  return (
    <View className="mb-2">
      <SectionRow title={t("va.matches.plusSheet.naechste")} />
      {vorschlaege.map((vorschlag, i) => {
        // Worked out on each render, so a row follows the recordings: icon, caption and
        // destination change together.
        const { art, ziel } = aktionFuerVorschlag(vorschlag, lokal, owner);
        const { icon, text } = ACTIONS[art];
        const { tag, turnier } = vorschlag;
        // Day, tournament and state may each be missing. With none of them the caption becomes
        // undefined instead of an empty string.
        const caption = dotted(tag && dayText(tag, t), turnier, text && t(text));
        return (
          <ActionRow
            key={vorschlag.id}
            icon={icon}
            label={t("va.matches.plusSheet.gegen", {
              gegner: vorschlag.gegner || t("va.matches.naechstes.gegnerOffen"),
            })}
            caption={caption || undefined}
            divider={i < vorschlaege.length - 1}
            onPress={() => onWahl(ziel)}
          />
        );
      })}
      {vorschlaege.some(({ welt }) => welt === "itn") ? (
        <View className="py-2">
          <InfoNote text={t("draw.trackHint")} />
        </View>
      ) : null}
    </View>
  );
}
