/*
 * Renders one planned meeting of a season from the stored row, the opponent and the own squad.
 * Begegnung derives the plan once and hands it to its parts, which show the chances, both lineups,
 * the candidates and the doubles. None of them keeps state: a tap passes a complete list of player
 * ids to onSetzen, and the view changes when new props come in. The second argument of onSetzen
 * names the place that was tapped, and a FailureAt with the same key stands beside that row.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn } from "@/federation/rating/itn";
import { mannschaftsStaerke } from "@/federation/rating/win-chance";
import { useI18n, useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SectionRow } from "@/ui/view-kit/section-header";
import { placesOf } from "../../league/competition";
import type { MeetingFormat, PlayerNr } from "../../league/rows";
import { ChanceKachel } from "../../league/strength/chance-tile";
import { type PlanReservation, vormerkMarke } from "../cockpit/bridge";
import { NameValue } from "./name-value";
import { type Candidate, type OpponentPlan, opponentPlan } from "./opponent-plan";
import { chancenLage, doppelVorschau, kaderTiefe } from "./opposing-squad";
import { FailureAt, type TappedAt } from "./plan-failure";
import { chanceText, chanceWord, freePlacesText, percentText, ratingText } from "./plan-texts";
import type { PlanOpponent, PlanOverviewRow, PlayerWithForm, SeasonPlanPlayer } from "./season-plan";

export interface OpponentViewProps {
  zeile: PlanOverviewRow;
  gegner: PlanOpponent;
  /**
   * The whole own squad, with those who rest: opponentPlan needs them too, because a resting
   * player who is already planned still takes a place.
   */
  kader: readonly SeasonPlanPlayer[];
  /**
   * Null when it is not known. Then no doubles are shown, and placesOf(null) gives the number of
   * places.
   */
  format: MeetingFormat | null;
  /**
   * Only a captain gets the rows that change the plan; for others the lineup is shown without a
   * tap action and the candidates are left out.
   */
  kapitaen: boolean;
  isWriting: boolean;
  vormerkungen: ReadonlyMap<PlayerNr, readonly PlanReservation[]>;
  /** Replaces the lineup against this opponent. */
  onSetzen: (players: PlayerNr[], at: TappedAt) => void;
  onSchliessen: () => void;
}

interface PartProps extends OpponentViewProps {
  /**
   * Derived from the same row, squad and format for all parts, so that the order of the lineup and
   * the chances by place match between them.
   */
  plan: OpponentPlan;
}

/** One opponent of a season's plan: who plays for them, who for us, and what each change would bring. */
export function Begegnung(props: OpponentViewProps) {
  const { zeile, kader, format, kapitaen, isWriting, onSetzen, onSchliessen } = props;
  const t = useT();
  const plan = opponentPlan(zeile, kader, format);
  const parts = { ...props, plan };
  // Pairs depend on the order of the whole lineup, so they wait until it is full. A null format or
  // one with 0 doubles hides both sections.
  const hasDoubles = plan.istVoll && !!format?.doppel;
  return (
    <>
      <Head {...parts} />
      <OpposingSquad {...parts} />
      <OurLineup {...parts} />
      {hasDoubles ? <DoublesPreview {...parts} /> : null}
      {kapitaen ? <Candidates {...parts} /> : null}
      {hasDoubles ? <DoublesTemplate {...parts} /> : null}
      <ListCard>
        {kapitaen && plan.geplant.length > 0 ? (
          <View>
            <ActionRow
              destruktiv
              icon="delete-outline"
              label={t("mm.plan.leeren")}
              trailing="none"
              disabled={isWriting}
              onPress={() => onSetzen([], "clear")}
            />
            <FailureAt at="clear" />
          </View>
        ) : null}
        <ActionRow icon="arrow-left" label={t("mm.plan.titel")} trailing="none" onPress={onSchliessen} />
      </ListCard>
    </>
  );
}

/**
 * A close meeting and an unknown one share the neutral tone, so only the pill's label tells them
 * apart.
 */
const TONES = { eng: "neutral", unbekannt: "neutral", sicher: "positive", chancenlos: "negative" } as const;

function Head({ zeile, format, kapitaen, plan, onSetzen }: PartProps) {
  const { t, lang } = useI18n();
  const { titel, ampel, vorjahr, besteChance } = zeile;
  const { beste } = plan;
  // Free places are left out while the opponent is unknown, and the earlier result while there is
  // none. With neither, the line below is not rendered.
  const known = dotted(
    ampel !== "unbekannt" && freePlacesText(zeile, placesOf(format), t),
    vorjahr && t("mm.plan.vorjahr", { ...vorjahr }),
  );
  // The row that takes over the best lineup goes away once those players are planned. It writes
  // exactly their ids, so stored ids of players who are no longer in the squad are dropped with
  // it.
  return (
    <View className="gap-2">
      <Panel className="gap-2">
        <View className="flex-row items-start justify-between gap-3">
          <GTxt variant="vaSection" className="shrink" accessibilityRole="header">
            {titel}
          </GTxt>
          <Pill label={t(`mm.plan.ampel.${ampel}`)} tone={TONES[ampel]} />
        </View>
        {known ? <GTxt variant="vaSub">{known}</GTxt> : null}
        <Chances zeile={zeile} />
        {beste && besteChance !== null ? (
          <GTxt variant="vaSub">{[t("mm.plan.besteSechs"), lettersOf(beste)].join(": ")}</GTxt>
        ) : null}
      </Panel>
      {kapitaen && beste && !plan.istBeste ? (
        <ListCard>
          <View>
            <ActionRow
              icon="check"
              label={t("mm.plan.uebernehmen")}
              caption={chanceText(besteChance, t, lang)}
              trailing="none"
              onPress={() =>
                onSetzen(
                  beste.map(({ playerId }) => playerId),
                  "best",
                )
              }
            />
            <FailureAt at="best" />
          </View>
        </ListCard>
      ) : null}
    </View>
  );
}

const lettersOf = (players: readonly SeasonPlanPlayer[]): string =>
  players.map(({ kuerzel }) => kuerzel).join(" ");

/**
 * Turns a chance between 0 and 1 into whole percent for comparing: 0.496 and 0.504 both become 50.
 */
const wholePercent = (chance: number): number => Math.round(chance * 100);

/** How likely the planned lineup wins, and how likely the best one would. */
function Chances({ zeile: { chance, besteChance } }: Pick<OpponentViewProps, "zeile">) {
  const { t, lang } = useI18n();
  if (chance === null && besteChance === null) return null;
  // Compared after rounding, so that a gap below one percent does not deny the best lineup: 0.618
  // against 0.622 is 62 against 62 and counts as reached. Without a chance of its own the plan has
  // reached nothing, but the best chance is still shown.
  const isBestReached =
    chance !== null && besteChance !== null && wholePercent(chance) >= wholePercent(besteChance);
  return (
    <View className="gap-0.5">
      {chance === null ? null : (
        <GTxt variant="vaRow">
          {dotted(t("mm.plan.chance", { p: percentText(chance, lang) ?? "—" }), chanceWord(chance, t))}
        </GTxt>
      )}
      {besteChance === null ? null : (
        <GTxt variant="vaSub">
          {isBestReached
            ? t("mm.plan.erreicht")
            : t("mm.plan.besteChance", { p: percentText(besteChance, lang) ?? "—" })}
        </GTxt>
      )}
    </View>
  );
}

function OpposingSquad({ gegner, format, plan }: PartProps) {
  const t = useT();
  const { gegnerkader, istVoll, platzChancen } = plan;
  // Depth is judged over the singles places; only without a format does the total number of places
  // stand in for them.
  const { urteil, spitze, ende } = kaderTiefe(gegnerkader, format?.einzel ?? placesOf(format));
  // No promising place leaves an empty string, which is falsy and selects the other text below.
  const places = chancenLage(platzChancen).join(", ");
  // Both ends are compared with null and not tested for truth, so a rating of 0 would still count.
  // If either is missing, depth is false and the note is left out.
  const depth = spitze !== null && ende !== null && { spitze: fmtItn(spitze), ende: fmtItn(ende) };
  const whereToWin = places ? t("mm.plan.chancenLage", { plaetze: places }) : t("mm.plan.chancenKeine");
  // An opponent without known matches has no reihung, which gives 0 rounds and no note at all.
  // With 5 rounds, 2 conspicuous ones are reported as 2 of 5, and 0 bring the text for a clean
  // order.
  const { runden = 0, auffaellig = 0 } = gegner.reihung ?? {};
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.plan.gegnerkader")} count={gegnerkader.length} />
      {urteil !== "unbekannt" && depth ? (
        <InfoNote
          text={dotted(
            t(urteil === "dicht" ? "mm.plan.tiefeDicht" : "mm.plan.tiefeVornDicht", depth),
            istVoll && whereToWin,
          )}
        />
      ) : null}
      {runden > 0 ? (
        <InfoNote
          text={
            auffaellig > 0
              ? t("mm.plan.reihungAuffaellig", { n: auffaellig, m: runden })
              : t("mm.plan.reihungSauber")
          }
        />
      ) : null}
      {gegnerkader.length > 0 ? (
        <Panel className="gap-2">
          {gegnerkader.map((player, i) => (
            <NameValue
              key={player.playerId}
              name={dotted(String(i + 1), nameOf(player, gegner))}
              value={ratingText(player, t)}
            />
          ))}
        </Panel>
      ) : null}
    </View>
  );
}

/**
 * Falls back to the id, so a player without an entry in the names still gets a line.
 */
const nameOf = ({ playerId }: PlayerWithForm, { namen }: PlanOpponent): string =>
  namen.get(playerId) ?? playerId;

/**
 * Returns a plain function, so that rows can call it inside a loop or a map while the hook itself
 * runs once per render of the component.
 */
function useReservedText(reservations: OpponentViewProps["vormerkungen"]) {
  const t = useT();
  return ({ playerId }: SeasonPlanPlayer): string | null => {
    const m = vormerkMarke(reservations.get(playerId));
    return m && t("mm.plan.bruecke.marke", { m });
  };
}

/**
 * Place i ties three lists together: our player, their player and the chance. Both lineups come
 * sorted by rating from opponentPlan, so sorting or filtering one of them here would pair the
 * wrong players.
 */
function OurLineup({ zeile, gegner, format, kapitaen, vormerkungen, plan, onSetzen }: PartProps) {
  const { t, lang } = useI18n();
  const { tinte } = useGlas();
  const reservedText = useReservedText(vormerkungen);
  const { geplant, gegnerkader, platzChancen } = plan;
  const places = placesOf(format);
  // Filters the stored ids and not plan.geplant, which lacks players who have left the squad. From
  // the ids e, z, a with z gone, removing a writes e and z; filtering the visible lineup would
  // silently drop z as well.
  const remove = (player: PlayerNr) =>
    onSetzen(
      zeile.geplant.filter((id) => id !== player),
      player,
    );
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.plan.deineSechs")} count={`${geplant.length}/${places}`} />
      {geplant.length > 0 ? (
        <ListCard>
          {geplant.map((player, i) => {
            // Undefined when they have fewer known players than we have planned: with 4 of ours
            // against 3, the last row has no opponent in its caption.
            const other = gegnerkader[i];
            const name = other && [nameOf(other, gegner), ratingText(other, t)].join(" ");
            const caption = dotted(
              String(i + 1),
              ratingText(player, t),
              name && t("mm.plan.gegen", { name }),
              reservedText(player),
            );
            // The tile shows the chance only on screen, so the spoken label adds it as a
            // percentage. Without onPress the row stays readable for those who are not captain.
            return (
              <View key={player.playerId}>
                <ActionRow
                  label={player.name}
                  caption={caption}
                  wholeCaption
                  accessibilityLabel={vorlese(player.name, caption, percentText(platzChancen[i], lang))}
                  trailing={
                    <View className="flex-row items-center gap-2">
                      <ChanceKachel chance={platzChancen[i]} />
                      <Icon name="check" size={18} color={tinte(0.6)} />
                    </View>
                  }
                  onPress={kapitaen ? () => remove(player.playerId) : undefined}
                />
                <FailureAt at={player.playerId} />
              </View>
            );
          })}
        </ListCard>
      ) : null}
      {plan.istVoll ? null : <InfoNote text={t("mm.plan.nochFrei", { n: places - geplant.length })} />}
    </View>
  );
}

function DoublesPreview({ plan, gegner, format }: PartProps) {
  const t = useT();
  // Begegnung renders this part only when the format has doubles; the 0 merely covers the null
  // that the type allows.
  const rows = doppelVorschau(plan.geplant, gegner.doppelPaare, format?.doppel ?? 0);
  // Gives false for a missing rating, so that the caption does not show an average sign without a
  // figure.
  const mean = (itn: number | null) => itn !== null && `Ø ${fmtItn(itn)}`;
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.plan.doppelVorschau")} count={rows.length} />
      <InfoNote text={t("mm.plan.doppelVorschauSub")} />
      {rows.some((row) => row.gegner) ? null : <InfoNote text={t("mm.plan.doppelKeinePaare")} />}
      <ListCard>
        {rows.map(({ brett, unser: [one, other], gegner: pair, chance }) => (
          <ActionRow
            key={brett}
            label={t("mm.plan.doppelBrett", { n: brett, a: one.kuerzel, b: other.kuerzel })}
            caption={dotted(
              mean(mannschaftsStaerke(one.itn, other.itn)),
              pair && t("mm.plan.doppelGegen", { a: pair.namen[0], b: pair.namen[1], n: pair.anzahl }),
              pair && mean(pair.itnMittel),
            )}
            wholeCaption
            trailing={<ChanceKachel chance={chance} />}
          />
        ))}
      </ListCard>
    </View>
  );
}

/**
 * Candidates who cannot join are listed too, as disabled rows, so the count can be higher than the
 * number of possible taps.
 */
function Candidates({ plan: { kandidaten }, vormerkungen, onSetzen }: PartProps) {
  const t = useT();
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.plan.kaderTitel")} count={kandidaten.length} />
      {kandidaten.length > 0 ? (
        <ListCard>
          {kandidaten.map((candidate) => (
            <CandidateRow
              key={candidate.spieler.playerId}
              candidate={candidate}
              vormerkungen={vormerkungen}
              onSetzen={onSetzen}
            />
          ))}
        </ListCard>
      ) : null}
      <InfoNote text={t("mm.plan.kaderHinweis")} />
    </View>
  );
}

interface CandidateRowProps extends Pick<OpponentViewProps, "vormerkungen" | "onSetzen"> {
  candidate: Candidate;
}

function CandidateRow({ candidate, vormerkungen, onSetzen }: CandidateRowProps) {
  const { t, lang } = useI18n();
  const reservedText = useReservedText(vormerkungen);
  // While places are free, statt is null and danach only adds the player. In a full lineup danach
  // already leaves out the one named by statt: with b and c planned and a coming in for c, it
  // holds b and a. It is null when the player has no rating, or when the lineup is full and no
  // exchange could be worked out.
  const { spieler, nummer, statt, chance, istBeste, danach } = candidate;
  return (
    <View>
      <ActionRow
        label={spieler.name}
        caption={dotted(
          t(`mm.kader.rolle.${spieler.rolle}`),
          ratingText(spieler, t),
          nummer !== null && t("mm.plan.waereNr", { n: nummer }),
          statt && t("mm.plan.statt", { k: statt.kuerzel }),
          chanceText(chance, t, lang),
          reservedText(spieler),
        )}
        wholeCaption
        trailing={istBeste ? <Pill tone="positive" label={t("mm.plan.besteMarke")} /> : "plus"}
        disabled={!danach}
        onPress={danach ? () => onSetzen(danach, spieler.playerId) : undefined}
      />
      <FailureAt at={spieler.playerId} />
    </View>
  );
}

function DoublesTemplate({ plan: { geplant }, format }: PartProps) {
  const t = useT();
  // Neighbours in the lineup form a pair: with 3 doubles and 6 players these are 1 and 2, 3 and 4,
  // 5 and 6.
  const boards = Array.from({ length: format?.doppel ?? 0 }, (_, i) => geplant.slice(2 * i, 2 * i + 2));
  // Drops boards that the lineup cannot fill: 5 players for 3 doubles leave a last slice of one,
  // and 4 leave an empty one.
  const pairs = boards.filter((pair) => pair.length === 2);
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.plan.doppel")} count={format?.doppel} />
      <ListCard>
        {pairs.map((pair, i) => (
          <ActionRow
            key={i}
            label={dotted(String(i + 1), pair.map(({ kuerzel }) => kuerzel).join(" / "))}
            caption={pair.map((player) => dotted(player.name, ratingText(player, t))).join("\n")}
            wholeCaption
            trailing="none"
          />
        ))}
      </ListCard>
      <InfoNote text={t("mm.plan.doppelHinweis")} />
    </View>
  );
}
