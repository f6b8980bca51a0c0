/*
 * Lets the user fill two places with players and hands over the pair once both hold different ids.
 * One hook keeps both places, while each place keeps only its typed text and reports choosing,
 * emptying and typing upwards. A place without a player shows suggestions until something is
 * typed, then the hits of the search. The user's own profile can fill the first place without
 * having been chosen.
 */
import { useState } from "react";
import { ScrollView, View } from "react-native";
import { listOetvMatches } from "@/federation/oetv/mirror";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useMeinVerbandsProfil } from "@/matches/use-own-identity";
import { useFavorites } from "@/social/favorites/use-favorites";
import { OHNE_WERT } from "@/ui/display";
import { GChip } from "@/ui/glass/g-chip";
import { GTxt } from "@/ui/glass/glass-text";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SearchBox } from "@/ui/view-kit/search-box";
import { untertitel } from "../search/player-hit";
import { type PlayerSearchState, useSpielerSuche } from "../search/use-player-search";
import { type SpielerWahl, type Vorschlag, vorschlaegeAus } from "./suggestions";

export type PickerStart = Record<"a" | "b", SpielerWahl | null>;

export interface PlayerPickerProps {
  start: PickerStart;
  /** Two different players are chosen. */
  onFertig: (pair: Record<"a" | "b", SpielerWahl>) => void;
  onClose: () => void;
}

/** Asks whom to compare. */
export function H2hNamenWahl({ start, onFertig, onClose }: PlayerPickerProps) {
  const t = useT();
  const { slots, change, stopOffering } = useSlots(start);
  const { favorites } = useFavorites();
  // The empty default lets the favorites be suggested before the matches have arrived.
  const { data: matches = [] } = useLoad("suggestions", listOetvMatches, "once");
  const suggestions = vorschlaegeAus(favorites, matches);

  // Choosing a player also ends here, often with one place still empty, so the check on the button
  // alone would not do.
  const finish = ({ a, b }: PickerStart) => {
    if (a && b && a.id !== b.id) onFertig({ a, b });
  };
  // A player who holds one place is not suggested for the other. Search hits are not filtered that
  // way; there the comparison of ids in `finish` keeps a player from meeting himself.
  const slot = (key: "a" | "b", other: "a" | "b") => ({
    wert: slots[key],
    vorschlaege: suggestions.filter(({ id }) => id !== slots[other]?.id),
    // State set by `change` shows up only in the next render, so the returned places are passed
    // on. With the first place filled, choosing the second player finishes at once, without the
    // button.
    onWahl: (player: SpielerWahl) => finish(change({ [key]: player })),
    onLeeren: () => change({ [key]: null }),
    onSelbstAktiv: stopOffering,
  });
  const { a, b } = slots;
  return (
    <DetailScreen schliessen keyboard title={t("h2h.compareTitle")} onBack={onClose}>
      <GTxt variant="vaSub">{t("h2h.pickHint")}</GTxt>
      <SpielerSlot label={t("h2h.pickA")} {...slot("a", "b")} />
      <SpielerSlot label={t("h2h.pickB")} {...slot("b", "a")} />
      <PrimaryButtonVA
        label={t("h2h.compareGo")}
        disabled={!a || !b || a.id === b.id}
        onPress={() => finish(slots)}
      />
      <GTxt variant="vaMeta" className="text-center">
        {t("h2h.gewaehlt", { a: a?.name ?? OHNE_WERT, b: b?.name ?? OHNE_WERT })}
      </GTxt>
    </DetailScreen>
  );
}

/** Both places. The first one is offered to the user, until he types or empties a place. */
function useSlots(start: PickerStart) {
  const profile = useMeinVerbandsProfil();
  const [chosen, setChosen] = useState(start);
  const [isOffered, setOffered] = useState(start.a === null);
  // Worked out in each render, because the profile may arrive after the first one. If the second
  // place already holds the user, he is not offered for the first.
  const me =
    isOffered && profile && profile.nu !== chosen.b?.id ? { id: profile.nu, name: profile.name } : null;
  const slots: PickerStart = { a: chosen.a ?? me, b: chosen.b };

  const change = (changed: Partial<PickerStart>): PickerStart => {
    // Builds on `slots` and not on `chosen`, so that an offered user becomes a stored choice. With
    // the user offered and X chosen second, the result is the user and X.
    const next = { ...slots, ...changed };
    setChosen(next);
    // Without this the user would return to the first place as soon as he empties it.
    if (Object.values(changed).includes(null)) setOffered(false);
    return next;
  };
  const stopOffering = () => {
    // Stores the places as shown before the offer ends. Otherwise typing in the second place would
    // remove the offered user from the first.
    setChosen(slots);
    setOffered(false);
  };
  return { slots, change, stopOffering };
}

interface PlayerSlotProps {
  label: string;
  wert: SpielerWahl | null;
  vorschlaege: readonly Vorschlag[];
  onWahl: (player: SpielerWahl) => void;
  onLeeren: () => void;
  /** The user types. */
  onSelbstAktiv: () => void;
}

function SpielerSlot({ label, wert, vorschlaege, onWahl, onLeeren, onSelbstAktiv }: PlayerSlotProps) {
  const t = useT();
  const [typed, setTyped] = useState("");
  // With a player chosen the box shows his name, which must not be searched for.
  const search = useSpielerSuche("itn", wert ? "" : typed, false);
  const type = (text: string) => {
    // The first edit of a chosen name empties the place, and the edited text becomes the search:
    // deleting the last letter of "Ida Egger" looks for "Ida Egge".
    if (wert) onLeeren();
    else onSelbstAktiv();
    setTyped(text);
  };
  const choose = ({ id, name }: SpielerWahl) => {
    setTyped("");
    // Passes on just these two fields, so that extras of a suggestion, such as `favorit`, stay out
    // of the stored choice.
    onWahl({ id, name });
  };
  return (
    <View className="gap-2">
      <GTxt variant="vaRow">{label}</GTxt>
      <SearchBox
        value={wert?.name ?? typed}
        onChangeText={type}
        placeholder={t("h2h.phName")}
        accessibilityLabel={label}
        onSubmitEditing={search.sofort}
      />
      {wert ? null : typed.trim() ? (
        <Hits {...search} onWahl={choose} />
      ) : (
        <Suggestions vorschlaege={vorschlaege} onWahl={choose} />
      )}
    </View>
  );
}

const HINTS = { stoerung: "psearch.downTitle", keinKonto: "oetv.needAccountTitle" } as const;

function Hits({ treffer, sucht, hinweis, onWahl }: PlayerSearchState & Pick<PlayerSlotProps, "onWahl">) {
  const t = useT();
  const hint = hinweis && hinweis !== "ranglisteLeer" ? HINTS[hinweis] : null;
  // A running search comes before a hint, and a hint before "none found". While `treffer` is
  // missing, nothing claims that there are no hits.
  const note = sucht ? "psearch.busy" : (hint ?? (treffer?.length === 0 ? "psearch.none" : null));
  return (
    <View>
      {note ? <GTxt variant="vaSub">{t(note)}</GTxt> : null}
      {(treffer ?? []).map((hit, i) => (
        <View key={hit.key} className={i ? "border-gline-hair border-t" : ""}>
          <PlayerRow
            flush
            name={hit.name}
            subtitle={untertitel(hit)}
            {...(hit.itn !== null && { value: fmtItn(hit.itn), unit: t("oetv.itn") })}
            onPress={() => onWahl({ id: hit.key, name: hit.name })}
          />
        </View>
      ))}
    </View>
  );
}

function Suggestions({ vorschlaege, onWahl }: Pick<PlayerSlotProps, "vorschlaege" | "onWahl">) {
  if (vorschlaege.length === 0) return null;
  return (
    // As high as the chips are to the touch, of which the list would cut off the rim.
    <View className="-mx-4 -my-1">
      <ScrollView
        horizontal
        contentContainerClassName="gap-2 px-4 py-1"
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
      >
        {vorschlaege.map((player) => (
          <GChip
            key={player.id}
            label={player.name}
            icon={player.favorit ? "star-outline" : undefined}
            selected={false}
            onPress={() => onWahl(player)}
          />
        ))}
      </ScrollView>
    </View>
  );
}
