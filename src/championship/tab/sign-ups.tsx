/*
 * Gives each competition that has a stored interest a card for signing up or withdrawing. Groups
 * and interests are loaded apart and meet through a key built from federation, club, competition
 * and season. A press starts a write under that key; while it is pending the card shows the chosen
 * status with its buttons disabled. Once stored, the loaded rows are patched in place, so the card
 * keeps the new status without another load.
 */
import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import type { Load } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { bewerbText, type CompetitionGroup } from "../league/competition";
import type { SeasonDate } from "../league/rows";
import { saisonAnzeige } from "../league/seasons/season-names";
import type { MyTeamRow } from "../league/teams";
import {
  type Interest,
  type InterestStatus,
  interesseSchluessel,
  interesseSetzen,
  interestKey,
} from "./interest";
import { AnmeldeKarte } from "./sign-up-card";

/**
 * Has to cover every kind of date that a `SeasonDate` can have, since `dateText` looks its text up
 * without a fallback.
 */
const DATE_TEXTS = {
  meldeschluss: "mm.termin.meldeschluss",
  nachmeldung: "mm.termin.nachmeldung",
  stichtag_itn: "mm.termin.stichtag",
  rundenstart: "mm.termin.rundenstart",
  nachtrag: "mm.termin.nachtrag",
} as const;

/**
 * Days never go below zero: a date three days past, with `tage` at -3, is worded with 0.
 */
const dateText = ({ art, datum, tage }: SeasonDate, t: Translate, lang: Language): string =>
  t(DATE_TEXTS[art], { v: fmtDate(datum, lang), n: Math.max(0, tage) });

interface SignUpsProps {
  competitions: readonly CompetitionGroup<MyTeamRow>[];
  /** The season to sign up for. */
  season: string;
  nextDate: SeasonDate | undefined;
  /** The user's own sign-ups. */
  interests: Load<Interest[]>;
}

/** The competitions that the user has signed up for, or withdrawn from. */
export function SignUps({ competitions, season, nextDate, interests }: SignUpsProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  // Keyed like the interests, so a write on one card leaves the others usable.
  const { pending, write } = usePendingWrites<InterestStatus>({ tells: true });

  const sign = (interest: Interest, status: InterestStatus) => {
    const { fed, club_nr, bewerb, zielsaison, notiz } = interest;
    const key = interestKey(interest);
    // The rows change only after the await. If storing fails, that step is skipped and the loaded
    // status stays as it was.
    void write(key, status, async () => {
      // The note goes along unchanged, as only the status is being answered here.
      await interesseSetzen(fed, club_nr, bewerb, zielsaison, status, notiz);
      interests.change((rows) => rows.map((row) => (interestKey(row) === key ? { ...row, status } : row)));
    });
  };

  return competitions.map(({ schluessel, fed, clubNr, teams }) => {
    const key = interesseSchluessel(fed, clubNr, schluessel, season);
    const interest = interests.data?.find((row) => interestKey(row) === key);
    const [first] = teams;
    // Also the case for every group while the interests are not there yet, so no card appears
    // before its status is known.
    if (!interest || !first) return null;
    // Without a text for the competition, the first team's own name serves as the title.
    const name = bewerbText(schluessel);
    const led = teams.find(({ ist_kapitaen }) => ist_kapitaen);
    // Teams of one name are listed once: "Herren 1", "Herren 1" and "Herren 2" read "Herren 1,
    // Herren 2". The season before them is that of the first team, while the card's title has the
    // season to sign up for.
    return (
      <AnmeldeKarte
        key={key}
        saisonTitel={saisonAnzeige(season).titel}
        bewerb={name ? t(name.schluessel, name.werte) : first.name}
        unterzeile={dotted(
          saisonAnzeige(first.season_name).titel,
          [...new Set(teams.map((team) => team.name))].join(", "),
        )}
        status={pending.get(key) ?? interest.status}
        laeuft={pending.has(key)}
        ohneListe={!teams.some(({ auf_liste }) => auf_liste)}
        termin={nextDate && dateText(nextDate, t, lang)}
        onAnmelden={() => sign(interest, "dabei")}
        onAbmelden={() => sign(interest, "nicht_dabei")}
        werkzeug={
          led && {
            label: t("mm.meldung.knopf"),
            caption: t("mm.meldung.titel"),
            // The team can be from an earlier season than the one signed up for, so the season is
            // passed beside its id.
            onPress: () =>
              router.push({
                pathname: "/mm/meldung/[teamId]",
                params: { teamId: led.team_id, saison: season },
              }),
          }
        }
      />
    );
  });
}
