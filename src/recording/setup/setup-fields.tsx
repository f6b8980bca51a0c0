/*
 * Renders the body of the match setup as a stack of sections that all read one `setup` object and
 * hold no state of their own. Edits go back through `setup.change`, which takes either a patch or
 * a function of the previous form. Larger choices are asked for through `onSheet` and `onName`, so
 * that the parent opens the matching sheet. What the source of the match has already settled
 * appears as a locked segment or as a row without a press handler.
 */
import { ActivityIndicator, View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { ItnLivePreview } from "@/matches/itn-forecast/itn-live-preview";
import { oetvRoundText, rundeText } from "@/matches/round-labels";
import { RATING_SYSTEMS } from "@/store/rating-systems";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { FormGrid, SelectField } from "@/ui/view-kit/form";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { withRole, withScore } from "./form-state";
import { SCORE_RX } from "./format/entered-score";
import { WeitereRegeln } from "./format/more-rules";
import { NachtragFelder } from "./format/result-fields";
import { liveConfig, resultConfig } from "./match-draft";
import { GesperrteSegmente } from "./players/locked-segments";
import { duZeileFest, rolleWaehlbar } from "./players/own-side";
import { SpielerZeile } from "./players/player-line";
import { fieldsOfSide, type PlayerField } from "./setup-form";
import { feldLabel, formatText, serveText, sideOptions } from "./setup-texts";
import type { MatchSetup } from "./use-match-setup";

/**
 * Each key stands for one sheet that SetupSheets compares with its `open` prop, so a new key does
 * nothing until a sheet there answers to it.
 */
export type SetupSheet = "disziplin" | "zuordnung" | "format" | "aufschlag" | "turnier";

export interface SetupFieldsProps {
  setup: MatchSetup;
  onSheet: (sheet: SetupSheet) => void;
  onName: (field: PlayerField) => void;
}

/** The form itself: what was not settled elsewhere. */
export function SetupFields({ setup, onSheet, onName }: SetupFieldsProps) {
  // ITN values are shown only while recording live with the `itn` system, and a live match needs
  // rules where an entered one needs a score. Switching `modus` therefore swaps RuleSection for
  // ResultSection, whose values live in the form and not in the sections.
  const { modus, draft } = setup;
  return (
    <>
      <RoleSection setup={setup} />
      <KindSection setup={setup} onSheet={onSheet} />
      <PlayerSection setup={setup} onName={onName} />
      {modus === "live" && draft.rating.ratingSystem === "itn" ? <ItnSection setup={setup} /> : null}
      {modus === "live" ? <RuleSection setup={setup} onSheet={onSheet} /> : <ResultSection setup={setup} />}
      <ContextRow setup={setup} onSheet={onSheet} />
    </>
  );
}

function RoleSection({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { draft, role, festePaarung, seiteWaehlen, gezeigteSeite, form, accountName, change } = setup;
  // Both the switch and its locked twin take this list, so the two values must stay equal to those
  // that `role` can have.
  const options = [
    { value: "self", label: t("va.vorbereitung.rolle.ich") },
    { value: "tracker", label: t("va.vorbereitung.rolle.andere") },
  ] as const;
  // Where the source settles the role, the locked segments follow `draft.trackerSide`: "A" or "B"
  // shows self, null shows tracker. The open switch goes through withRole instead, which works out
  // the next form from the account name and the fixed pairing as well.
  return (
    <View className="gap-2">
      <SectionRow title={t("va.vorbereitung.rolle.frage")} />
      {rolleWaehlbar(draft.quelle) ? (
        <SegmentsVA
          options={options}
          value={role}
          onChange={(next) => change((before) => withRole(before, next, accountName, festePaarung))}
          accessibilityLabel={t("va.vorbereitung.rolle.frage")}
        />
      ) : (
        <GesperrteSegmente
          optionen={options}
          aktiv={draft.trackerSide ? "self" : "tracker"}
          herkunft={t("va.vorbereitung.rolle.ausBewerb")}
        />
      )}
      {seiteWaehlen ? (
        <>
          <GTxt variant="vaSub">{t("va.vorbereitung.rolle.seiteWaehlen")}</GTxt>
          <SegmentsVA
            wraps
            options={sideOptions(form)}
            value={gezeigteSeite}
            onChange={(wahlSeite) => change({ wahlSeite })}
            accessibilityLabel={t("va.vorbereitung.rolle.seiteWaehlen")}
          />
        </>
      ) : null}
      {festePaarung ? <GTxt variant="vaSub">{t("va.vorbereitung.rolle.hinweisKontext")}</GTxt> : null}
      {role === "tracker" ? <GTxt variant="vaSub">{t("setup.trackerHint")}</GTxt> : null}
    </View>
  );
}

type SheetSectionProps = Pick<SetupFieldsProps, "setup" | "onSheet">;

/**
 * The two fields lock independently of each other. A lock drops the press handler and the arrow
 * icon together, so a field that cannot be opened does not look as if it could.
 */
function KindSection({ setup, onSheet }: SheetSectionProps) {
  const t = useT();
  const { draft, form, festePaarung, regel, nurFun } = setup;
  const { ratingSystem } = draft.rating;
  // A federation's draw and an event of an own tournament both bring their discipline with them,
  // so it cannot be chosen here.
  const isDisciplineFixed = festePaarung || draft.quelle === "turnier";
  // `nurFun` closes the field before anything else is asked. Otherwise a rating that is already
  // set keeps it open even where the rule offers no choice, so the sheet stays reachable. A free
  // match with nothing to choose and `ratingSystem` null stays closed.
  const isRatingOpen = !nurFun && (festePaarung || regel.artWaehlbar || ratingSystem !== null);
  // The key is picked in each case but shown further down only for `nurFun` or
  // `regel.freiHinweis`. With `nurFun` set, its text wins even where `artWaehlbar` is true.
  const hint = nurFun
    ? "va.vorbereitung.nachtrag.nurFun"
    : regel.artWaehlbar
      ? "setup.freiWertungHinweis"
      : "setup.freiFunHinweis";
  return (
    <View className="gap-2">
      <FormGrid>
        <SelectField
          label={t("va.vorbereitung.feld.disziplin")}
          value={t(form.discipline === "doubles" ? "setup.doubles" : "setup.singles")}
          trailingIcon={isDisciplineFixed ? "none" : "down"}
          onPress={isDisciplineFixed ? undefined : () => onSheet("disziplin")}
        />
        <SelectField
          label={t("va.vorbereitung.feld.zuordnung")}
          value={ratingSystem ? RATING_SYSTEMS[ratingSystem].label : t("setup.fun")}
          trailingIcon={isRatingOpen ? "down" : "none"}
          onPress={isRatingOpen ? () => onSheet("zuordnung") : undefined}
        />
      </FormGrid>
      {nurFun || regel.freiHinweis ? <GTxt variant="vaSub">{t(hint)}</GTxt> : null}
    </View>
  );
}

function PlayerSection({ setup, onName }: Pick<SetupFieldsProps, "setup" | "onName">) {
  const t = useT();
  const { draft, form, festePaarung, accountName } = setup;
  const { trackerSide } = draft;
  // The tracker's own side comes first, which is what lets `place === 0` below mean the user. With
  // trackerSide "B" in doubles the fields run b, b2, a, a2; with null they start at a and no row
  // is marked.
  const sides = trackerSide === "B" ? (["B", "A"] as const) : (["A", "B"] as const);
  const fields = sides.flatMap((side) => fieldsOfSide(form.discipline, side));
  // `place` is the index in the flattened list, not within a side, so of four doubles rows at most
  // the first can be `du`.
  const row = (field: PlayerField, place: number) => {
    const name = form.names[field];
    const du = trackerSide !== null && place === 0;
    // A fixed pairing locks all rows. Otherwise duZeileFest decides from the name in the form and
    // the account name whether the user's own row is locked too.
    const fest = festePaarung || duZeileFest({ du, name, accountName });
    return (
      <SpielerZeile
        key={field}
        label={t(feldLabel(field, trackerSide))}
        name={name}
        platzhalter={t("va.vorbereitung.feld.nameFehlt")}
        zeichen={festePaarung ? "lock" : du ? "check" : "search"}
        onPress={fest ? undefined : () => onName(field)}
      />
    );
  };
  return (
    <View>
      <SectionRow title={t("va.vorbereitung.feld.spieler")} />
      <ListCard>{fields.map(row)}</ListCard>
    </View>
  );
}

function ItnSection({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { ink } = useGlas();
  const { players, form, draft } = setup;
  // A name without an entry and an entry without a value both end in the "wertFehlt" text. The
  // test is for null, so a value of 0 would still be printed.
  const itnText = (name: string) => {
    // The defaults replace undefined, not null: an entry that has no `secure` flag counts as
    // secure.
    const { itn = null, secure = true } = form.itn.get(name) ?? {};
    if (itn === null) return t("va.vorbereitung.prognose.wertFehlt");
    return `${fmtItn(itn)} · ${t(secure ? "itn.secure" : "itn.insecure")}`;
  };
  // Rows appear once each player has an entry in `form.itn`, even one whose value is null; until
  // then a spinner stands for the whole list. With no players `every` is true and the list is
  // simply empty. The preview below is rendered in both cases.
  return (
    <View>
      <SectionRow title={t("itn.title")} />
      <Panel className="gap-3">
        {players.every((name) => form.itn.has(name)) ? (
          players.map((name) => (
            <View key={name} className="flex-row flex-wrap justify-between gap-x-3">
              <GTxt variant="vaRow">{name}</GTxt>
              <GTxt variant="vaSub" style={{ fontVariant: ["tabular-nums"] }}>
                {itnText(name)}
              </GTxt>
            </View>
          ))
        ) : (
          <ActivityIndicator color={ink} />
        )}
        <ItnLivePreview
          names={players}
          drafts={form.itn}
          discipline={form.discipline}
          config={liveConfig(draft)}
        />
      </Panel>
    </View>
  );
}

function ResultSection({ setup }: { setup: MatchSetup }) {
  const { form, change, draft } = setup;
  const { score, winner, retired } = form;
  // `score` is free text, so this pattern decides whether it can be read as a result.
  // knopfGesperrt tests the same pattern, which keeps the error mark and the main button in step.
  const isScore = SCORE_RX.test(score);
  const { games_per_set, nur_tiebreaks } = resultConfig(form);
  // Sets to 4 games and matches of tiebreaks alone count as short. The notice also needs a valid
  // score and a rating system, so a fun match does not show it.
  const isShort = games_per_set === 4 || !!nur_tiebreaks;
  // An empty field is not marked as wrong although it keeps the main button locked. Picking a
  // winner also sets `winnerChosen`, which tells a tapped winner apart from one the form already
  // held.
  return (
    <NachtragFelder
      score={score}
      onScore={(next) => change((before) => withScore(before, next))}
      scoreUngueltig={score.trim() !== "" && !isScore}
      kurzformat={isScore && isShort && draft.rating.ratingSystem !== null}
      winner={winner}
      onWinner={(side) => change({ winner: side, winnerChosen: true })}
      seiten={sideOptions(form)}
      retired={retired}
      onRetired={(next) => change({ retired: next })}
    />
  );
}

function RuleSection({ setup, onSheet }: SheetSectionProps) {
  const t = useT();
  const { form, festePaarung, change } = setup;
  // Kept in the form and not in this component, so unmounting the section on a switch to the
  // result mode does not by itself fold the rules again.
  const { rulesOpen } = form;
  // Rule patches merge into the config of the previous form, so one changed rule leaves the others
  // as they are.
  return (
    <View className="gap-1">
      <FormGrid>
        <SelectField
          label={t("va.vorbereitung.feld.format")}
          value={formatText(setup, t)}
          onPress={() => onSheet("format")}
        />
        <SelectField
          label={t("va.vorbereitung.feld.aufschlag")}
          value={serveText(setup, t)}
          onPress={() => onSheet("aufschlag")}
        />
      </FormGrid>
      <ActionRow
        label={t("va.vorbereitung.regeln.titel")}
        caption={t("va.vorbereitung.regeln.unterzeile")}
        expanded={rulesOpen}
        divider={false}
        onPress={() => change({ rulesOpen: !rulesOpen })}
      />
      {rulesOpen ? (
        <WeitereRegeln
          cfg={form.config}
          patch={(rules) => change((before) => ({ ...before, config: { ...before.config, ...rules } }))}
          pfiffGesperrt={festePaarung}
        />
      ) : null}
    </View>
  );
}

/** The tournament that the match belongs to, or can be assigned to. */
function ContextRow({ setup, onSheet }: SheetSectionProps) {
  const t = useT();
  const { draft, turnier, params, form, turnierOptionen } = setup;
  const { quelle, tie, glta, bewerb } = draft;
  // Shared by the cases below. The spread stands first in each row, so the last case can turn the
  // check into a plus.
  const row = { icon: "trophy-outline", trailing: "check", divider: false } as const;
  const open = () => onSheet("turnier");

  // Each case asks for the source and for its loaded data, so a source whose data is still null
  // falls through to the later ones. An empty `where` becomes null rather than a blank caption.
  if (quelle === "oetv" && tie) {
    const where = dotted(tie.competition, oetvRoundText(tie.roundInfo, t));
    return <ActionRow {...row} label={tie.tournamentName ?? t("setup.fixedTitle")} caption={where || null} />;
  }
  // Like the oetv row above, this one has no press handler: a match from a draw cannot be assigned
  // elsewhere.
  if (quelle === "glta" && glta) {
    const { tournament, match } = glta.fixture;
    return (
      <ActionRow {...row} label={tournament.title ?? t("setup.fixedTitle")} caption={match.draw_label} />
    );
  }
  // The row can be pressed only while `form.option` holds a choice from the tournament sheet;
  // without one it merely informs.
  if (quelle === "turnier" && turnier && bewerb) {
    // The id from the address may carry spaces, hence the trim. With no matching event the label
    // is empty and the round is worded without a rating system.
    const event = turnier.events.find(({ id }) => id === params.eventId?.trim());
    const runde = rundeText(bewerb.round, event?.rating_system ?? null, t);
    const caption = t("va.vorbereitung.turnier.bewerbRunde", { bewerb: event?.label ?? "", runde });
    return (
      <ActionRow {...row} label={turnier.name} caption={caption} onPress={form.option ? open : undefined} />
    );
  }
  // With nothing to choose from, the offer would open an empty sheet.
  if (turnierOptionen.length === 0) return null;
  return (
    <ActionRow
      {...row}
      trailing="plus"
      label={t("va.vorbereitung.turnier.titel")}
      caption={t("va.vorbereitung.turnier.optional")}
      onPress={open}
    />
  );
}
