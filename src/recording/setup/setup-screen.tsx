/*
 * Puts the setup screen together and carries out its main action. The route's parameters go
 * through setupParams into useMatchSetup, and the resulting `setup` is handed to header, body,
 * footer and sheets; the screen itself remembers just which sheet or player field is open. The
 * footer's button runs useMainAction, which starts a live match or saves a result and then leaves
 * the screen. While data is loading or has failed, the form is replaced and the button locked.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useRef, useState } from "react";
import { ScrollView, View } from "react-native";
import { parseGltaFixture } from "@/draw-matches/glta-fixture";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { useLocalMatches } from "@/matches/use-local-matches";
import { confirm, tell } from "@/platform/dialogs";
import { useFavorites } from "@/social/favorites/use-favorites";
import { createQuickMatch } from "@/store/match-service";
import { GTxt } from "@/ui/glass/glass-text";
import { Screen } from "@/ui/kit/screen";
import { BackHeader } from "@/ui/view-kit/back-header";
import { FormFooter } from "@/ui/view-kit/form";
import { InfoNote } from "@/ui/view-kit/info-note";
import { backOr } from "@/ui/view-kit/navigation";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { winnerByScore } from "./format/entered-score";
import { FormatOrigin } from "./format-origin";
import { rueckZiel } from "./match-binding";
import { quickMatchInput } from "./match-draft";
import { NamenSheet } from "./players/name-sheet";
import { SetupFields, type SetupSheet } from "./setup-fields";
import { fieldsOf, isNameTwice, knopfGesperrt, type PlayerField, teamName } from "./setup-form";
import { setupParams } from "./setup-params";
import { SetupSheets } from "./setup-sheets";
import { feldLabel, untertitel, unterzeile } from "./setup-texts";
import { startMatch } from "./start-match";
import { type MatchSetup, useMatchSetup } from "./use-match-setup";

/** Prepares a match: to be recorded live, or with its result alone. */
export function Setup() {
  const t = useT();
  const setup = useMatchSetup(setupParams(useLocalSearchParams()));
  // One value serves all sheets of SetupSheets, so opening one closes another; null means that
  // none is open.
  const [sheet, setSheet] = useState<SetupSheet | null>(null);
  // The name is kept when the sheet closes, so PlayerSheet has a valid field to read in each
  // render, even before the first opening.
  const [field, setField] = useState<{ name: PlayerField; open: boolean }>({ name: "b", open: false });
  const { draft, params } = setup;
  // For an own tournament the oetv and glta parameters are left out, because rueckZiel would
  // prefer them to the tournament's id.
  const back =
    draft.quelle === "turnier"
      ? { glta: null, bewerbId: params.tournamentId }
      : { ...params, glta: parseGltaFixture(params) };

  // Footer stands outside the scroll view and outside Body, so the button stays in view, locked,
  // while Body shows a skeleton or an error.
  return (
    <Screen glass keyboard>
      <View className="px-4">
        <BackHeader
          title={t("va.vorbereitung.titel")}
          subtitle={untertitel(setup, t)}
          fallback={rueckZiel(back)}
        />
      </View>
      <ScrollView
        className="flex-1"
        contentContainerClassName="gap-4 px-4 pt-2 pb-8"
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Intro setup={setup} />
        <Body setup={setup}>
          <SetupFields setup={setup} onSheet={setSheet} onName={(name) => setField({ name, open: true })} />
        </Body>
      </ScrollView>
      <Footer setup={setup} />
      <SetupSheets setup={setup} open={sheet} onClose={() => setSheet(null)} />
      <PlayerSheet
        setup={setup}
        field={field.name}
        open={field.open}
        onClose={() => setField({ ...field, open: false })}
      />
    </Screen>
  );
}

function Intro({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { modus, isModeSelectable, change, draft } = setup;
  return (
    <View className="gap-2">
      {isModeSelectable ? (
        <SegmentsVA
          options={[
            { value: "live", label: t("va.vorbereitung.modus.live") },
            { value: "ergebnis", label: t("va.vorbereitung.modus.ergebnis") },
          ]}
          value={modus}
          onChange={(next) => change({ modus: next })}
          accessibilityLabel={t("va.vorbereitung.modus.wahl")}
        />
      ) : null}
      <GTxt variant="vaSub">{t(unterzeile(setup))}</GTxt>
      {draft.tie ? <FormatOrigin tie={draft.tie} /> : null}
    </View>
  );
}

function Body({ setup, children }: { setup: MatchSetup; children: React.ReactNode }) {
  const t = useT();
  // Failure is checked before loading, so an error does not hide behind the skeleton if both flags
  // are set. `unerreichbar` only changes the text; the button calls `neuLaden` either way.
  if (setup.fehlt) {
    return (
      <View className="gap-4">
        <InfoNote tone="error" text={t(setup.unerreichbar ? "common.offline" : "navA.fixtureUnavailable")} />
        <View className="flex-row">
          <SecondaryButton label={t("va.gemeinsam.erneut")} onPress={setup.neuLaden} />
        </View>
      </View>
    );
  }
  // The children are a mere element until they are returned, so SetupFields does not mount before
  // loading has ended.
  if (setup.laedt) {
    return (
      <Skelett label={t("va.vorbereitung.kontext.laedt")} className="gap-4">
        <SkelettKarte hoehe={90} />
        <SkelettKarte hoehe={120} />
        <SkelettKarte hoehe={90} />
      </Skelett>
    );
  }
  return children;
}

type PlayerSheetProps = { setup: MatchSetup; field: PlayerField; open: boolean; onClose: () => void };

function PlayerSheet({ setup, field, open, onClose }: PlayerSheetProps) {
  const t = useT();
  const { form, change, draft } = setup;
  const { matches } = useLocalMatches();
  const { favorites } = useFavorites();
  // The names in the other fields of this discipline. In singles a name left in a2 or b2 is not
  // counted, and unfilled fields come through as empty strings.
  const taken = fieldsOf(form.discipline).flatMap((other) => (other === field ? [] : form.names[other]));
  // The new name is written by a function of the previous form, because `names` is nested and the
  // other three entries must survive.
  return (
    <NamenSheet
      open={open}
      feld={field}
      titel={t("va.vorbereitung.namen.sheetTitel", { feld: t(feldLabel(field, draft.trackerSide)) })}
      wert={form.names[field]}
      favorites={favorites}
      matches={matches}
      taken={taken}
      onUebernehmen={(name) => change((before) => ({ ...before, names: { ...before.names, [field]: name } }))}
      onClose={onClose}
    />
  );
}

function Footer({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { modus, params, form, draft, laedt, fehlt } = setup;
  const { isRunning, onPress } = useMainAction(setup);
  const live = modus === "live";
  const hints = [t("va.vorbereitung.knopf.hinweisLive")];
  if (draft.quelle === "oetv") hints.push(t("draw.trackHint"));
  const label = !live ? "speichern" : params.vorlage ? "neuStarten" : "starten";
  // Built from fieldsOf, so a partner's name left over from doubles neither locks the button nor
  // counts as a duplicate in singles.
  const namen = fieldsOf(form.discipline).map((field) => form.names[field]);
  const hint = live && !fehlt ? hints.join("\n") : null;
  // A double name outranks the usual hints, in result mode as well, since it explains why the
  // button is locked. Empty names are not doubles, so an unfilled form keeps its ordinary hint.
  return (
    <FormFooter hint={isNameTwice(namen) ? t("va.vorbereitung.knopf.nameDoppelt") : hint}>
      <PrimaryButtonVA
        label={t(`va.vorbereitung.knopf.${label}`)}
        icon={live ? "record" : "check"}
        loading={isRunning}
        disabled={knopfGesperrt({ bereit: !laedt && !fehlt, namen, modus, score: form.score })}
        onPress={onPress}
      />
    </FormFooter>
  );
}

/** Starts the match or saves its result, once for each press however often the button is hit. */
function useMainAction(setup: MatchSetup) {
  const t = useT();
  const router = useRouter();
  // The ref changes at once, the state not before the next render. Two quick presses within one
  // render would both see `isRunning` false and create two matches.
  const running = useRef(false);
  const [isRunning, setRunning] = useState(false);
  const { draft, params, modus, trackLocation, neuLaden } = setup;
  // Taken from the same draft that quickMatchInput gets, so the question about the winner concerns
  // the values being saved.
  const { form } = draft;
  const note = (text: TextKey) => void tell(t(text), undefined, t("common.close"));

  /** Each answers whether the screen was left. */
  const start = async (): Promise<boolean> => {
    const outcome = await startMatch(draft, params, { trackLocation });
    if (outcome.art === "offen") {
      // Replaced, not pushed, so that going back from the match does not land on this form again.
      router.replace(outcome.ziel);
      return true;
    }
    // A changed pairing is loaded anew and the user stays here; the remaining outcomes bring their
    // own text.
    if (outcome.art === "geaendert") neuLaden();
    note(outcome.art === "geaendert" ? "va.vorbereitung.paarungGeaendert" : outcome.text);
    return false;
  };

  const isWinnerIntended = async (): Promise<boolean> => {
    // Nothing is asked when the score yields no winner or agrees with the chosen side. A mismatch
    // is allowed but must be confirmed, for example when the score speaks for A and the user chose
    // B.
    const winner = winnerByScore(form.score);
    if (!winner || winner === form.winner) return true;
    // A side without names is called by its letter, "A" or "B".
    const name = (side: typeof winner) => teamName(form.names, form.discipline, side) || side;
    return confirm({
      title: t("quick.winnerMismatchTitle"),
      message: t("quick.winnerMismatchBody", { scoreWinner: name(winner), chosen: name(form.winner) }),
      yes: t("quick.winnerMismatchConfirm"),
      no: t("common.cancel"),
    });
  };

  const save = async (): Promise<boolean> => {
    // Cancelling answers false before anything is stored, which unlocks the button and leaves the
    // form as it was.
    if (!(await isWinnerIntended())) return false;
    const { id } = await createQuickMatch(quickMatchInput(draft));
    if (draft.quelle === "turnier") backOr(router, "/(tabs)/tournaments");
    else router.replace({ pathname: "/result/[id]", params: { id } });
    return true;
  };

  const onPress = async () => {
    if (running.current) return;
    running.current = true;
    setRunning(true);
    // An error from either path becomes a note and the answer false, so the lock below is released
    // after a failure.
    const left = await (modus === "live" ? start() : save()).catch(() => {
      note("common.error");
      return false;
    });
    // After leaving, the lock stays on: the screen may still be visible for a moment, and a press
    // then would create a second match.
    if (left) return;
    running.current = false;
    setRunning(false);
  };

  return { isRunning, onPress };
}
