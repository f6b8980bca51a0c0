/*
 * Draws the entries of one competition as a list, under a short summary of the field. The summary
 * comes from fieldComparison, which weighs the user's rating against the entries. The form of
 * singles players is loaded here, and each row takes its own value out of that map by player id.
 * What the page knows about the user reaches every row unchanged as context, and a press on a row
 * or name goes back to the page through onPlayer.
 */
import { View } from "react-native";
import { type CompetitionEntries, entryName, type TournamentEntry } from "@/federation/oetv/entries";
import type { FormValue } from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { ladeFormen } from "@/federation/rating/load-profiles";
import { unterzeile } from "@/i18n/dates";
import { heuteLokal } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { FormPille } from "@/ui/form-view/form-pill";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { WhenNear } from "@/ui/primitives/when-near";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { istMeineZeile } from "./competition-matching";
import { fieldComparison } from "./field";
import type { MetBefore } from "./use-tournament";

/**
 * A constant because JSX trims the spaces around text that stands on a line of its own.
 */
const SEPARATOR = " / ";

export interface FieldContext {
  myPlayerId: string | null;
  /**
   * Counts only for a singles field in which the user is not entered; otherwise fieldComparison
   * takes the rating of the user's own entry, or none for doubles.
   */
  myItn: number | null;
  /** The user's record against an entrant, by name. */
  known: ReadonlyMap<string, MetBefore>;
  /** The ids of the players whom the user remembers. */
  gemerkt: ReadonlySet<string>;
  /**
   * Gets the partner's id as well when the partner's name is pressed.
   */
  onPlayer: (playerId: string) => void;
}

/**
 * Height that WhenNear is given for each row; the row itself is passed as a function, so it is not
 * created until WhenNear calls it.
 */
const ROW_HEIGHT = 55;

/** The form of those who play singles. A block is drawn once its competition is unfolded, and only then asks. */
function useForms(entries: readonly TournamentEntry[]) {
  // A partner's id or name alone is enough to make an entry a pair.
  const singles = entries
    .filter(({ partner_id, partner_name }) => !partner_id && !partner_name)
    .map(({ player_id }) => player_id);
  // The joined ids are the load key, so another set or order of players is another load. A field
  // of pairs leaves no ids, and the key becomes null.
  return useLoad(singles.join() || null, () => ladeFormen(singles, heuteLokal()), "once").data;
}

/** Who is entered in a competition, the strongest first, and how the user compares. */
export function FieldBlock({ block, ...context }: FieldContext & { block: CompetitionEntries }) {
  const t = useT();
  const { competition, unterschied, entries } = block;
  const formen = useForms(entries);
  // In singles with ratings 3, 4, 5 and 6, a user with 4.5 who is not entered would be third of
  // five. The range is 3 to 6, and the chance is against 5, the entry at index 2. With fewer than
  // four ratings chance is null.
  const { spanne, isInField, platz, chance } = fieldComparison(entries, context.myPlayerId, context.myItn);
  const range = spanne && t("oetv.itnRange", { from: fmtItn(spanne.from), to: fmtItn(spanne.to) });
  // A place exists only where there is at least one rating, and then there is a range too, so
  // showing it on the range's line never loses it.
  const place = platz && t(isInField ? "oetv.youAre" : "oetv.youWouldBe", { n: platz.platz, m: platz.von });
  return (
    <View className="gap-2">
      <View className="gap-0.5">
        <GTxt variant="vaRow">
          {unterzeile(competition, unterschied, t("oetv.entriesCount", { n: entries.length }))}
        </GTxt>
        {range ? <GTxt variant="vaSub">{unterzeile(range, place)}</GTxt> : null}
        {chance ? (
          <GTxt variant="vaSub">
            {t("oetv.fieldChance", { p: Math.round(100 * chance.p), v: fmtItn(chance.median) })}
          </GTxt>
        ) : null}
      </View>
      <View>
        {entries.map((entry) => (
          <WhenNear key={entry.player_id} height={ROW_HEIGHT}>
            {() => <Zeile entry={entry} form={formen?.get(entry.player_id) ?? null} {...context} />}
          </WhenNear>
        ))}
      </View>
    </View>
  );
}

/**
 * The press layer opens the entrant from the row. If the partner has both an id and a name, each
 * name is a link of its own; otherwise the names are plain text.
 */
function Zeile({
  entry,
  myPlayerId,
  known,
  gemerkt,
  form,
  onPlayer,
}: FieldContext & { entry: TournamentEntry; form: FormValue | null }) {
  const t = useT();
  const { tinte } = useGlas();
  const isMine = istMeineZeile(entry, myPlayerId);
  const name = entryName(entry);
  const { player_id, partner_id, partner_name } = entry;
  // Pairs get no form pill, which matches useForms, where they are left out.
  const isPair = !!partner_id || !!partner_name;
  const names = partner_name ? `${name} / ${partner_name}` : name;
  // The record is found by name, not by id. The partner's record is shown only if there is none
  // against the entrant.
  const met = known.get(name) ?? known.get(partner_name ?? "");
  const gewicht = isMine ? "font-manrope-extrabold" : "font-manrope-medium";
  return (
    <View className="min-h-12 flex-row items-center gap-3 border-gline-hair border-t py-2">
      <PressLayer
        label={unterzeile(names, itnText(entry.fed_rank) ?? t("oetv.unrated"))}
        onPress={() => onPlayer(player_id)}
      />
      <View className="min-w-0 flex-1 gap-0.5" style={BETWEEN}>
        <View className="flex-row flex-wrap items-center gap-x-2 gap-y-1" style={BETWEEN}>
          {gemerkt.has(player_id) || (partner_id && gemerkt.has(partner_id)) ? (
            <Through>
              <Icon name="star" size={13} color={tinte(0.8)} />
            </Through>
          ) : null}
          {partner_id && partner_name ? (
            <GTxt variant="vaRow" className={`shrink ${gewicht}`}>
              <GTxt variant="vaRow" className={gewicht} {...textLink(() => onPlayer(player_id))}>
                {name}
              </GTxt>
              {SEPARATOR}
              <GTxt variant="vaRow" className={gewicht} {...textLink(() => onPlayer(partner_id))}>
                {partner_name}
              </GTxt>
            </GTxt>
          ) : (
            <Through className="shrink">
              <GTxt variant="vaRow" className={gewicht}>
                {names}
              </GTxt>
            </Through>
          )}
          {isPair ? null : <FormPille form={form} wertung={entry.fed_rank} selbst={isMine} />}
        </View>
        <Through spoken>
          <GTxt variant="vaMeta">
            {unterzeile(
              entry.club_name,
              entry.fed_nickname,
              met && t("oetv.playedBefore", { w: met.wins, l: met.losses }),
            )}
          </GTxt>
        </Through>
      </View>
      <Through className="items-end">
        <Rating itn={entry.fed_rank} isMine={isMine} />
        {partner_name ? <Rating itn={entry.partner_fed_rank ?? null} isMine={isMine} /> : null}
      </Through>
    </View>
  );
}

/**
 * Null is passed on, so that the callers can put the translated word for unrated in its place.
 */
const itnText = (itn: number | null) => (itn === null ? null : fmtItn(itn));

/**
 * Shows one rating, fainter when there is none. A row with a named partner has two of these, one
 * below the other.
 */
function Rating({ itn, isMine }: { itn: number | null; isMine: boolean }) {
  const t = useT();
  const tinte = useTextInk();
  return (
    <GTxt
      variant="scoreSm"
      className={isMine ? "font-manrope-bold text-[13px]" : "text-[13px]"}
      style={itn === null && { color: tinte(0.5) }}
    >
      {itnText(itn) ?? t("oetv.unrated")}
    </GTxt>
  );
}
