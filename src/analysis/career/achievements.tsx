/*
 * Shows what the user has won: trophies by year, then medals and, in the ITN world, the current
 * run. Trophies come from data handed in by the page and, for the ITN only, from the user's own
 * draws, which are loaded here. If that load fails, the page shows what it can derive without
 * them, together with a way to retry. Each trophy row then opens its matches, links to its
 * tournament or stays plain, depending on what the trophy holds.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { type DecidedDrawRow, entschiedeneNachSpieler } from "@/federation/finals";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { partienZu } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { type OwnPlayerRef, useIch } from "@/matches/use-own-identity";
import { featureAktiv } from "@/session/prefs";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { LoadingState } from "@/ui/kit/states";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Pill } from "@/ui/view-kit/pill";
import { CountedMatches } from "../counted-matches";
import { Abschnitt, AbschnittLeer } from "../drill-down/section";
import { PartlyReached } from "../not-reached";
import type { DrillDownProps } from "../types";
import { Lauf, Medaillen } from "./medals";
import {
  gltaTrophaeen,
  itnTrophaeen,
  type Trophy,
  trophaeenJeJahr,
  trophaeenZaehlung,
  ungeschlageneTurniere,
} from "./trophies";

type AchievementsProps = Pick<DrillDownProps, "f" | "daten" | "onLage">;

/** What the user has won. */
export function VertiefungErfolge({ f, daten, onLage }: AchievementsProps) {
  const props = { f, daten, onLage };
  // This one switch governs both the medals and the run; the trophies are shown regardless.
  const hasBadges = featureAktiv("abzeichen");
  return (
    <>
      <Trophies {...props} />
      {hasBadges ? <Medaillen {...props} /> : null}
      {hasBadges && f.welt === "itn" ? <Lauf {...props} /> : null}
    </>
  );
}

/**
 * The notice about unread draws can stand above a list. With unread draws and no trophies it
 * stands alone, because saying that there are none could be untrue.
 */
function Trophies({ f, daten, onLage }: AchievementsProps) {
  const t = useT();
  const { trophies, isUnread, reload } = useTrophies({ f, daten });
  const isTour = f.welt === "glta";
  return (
    <Abschnitt
      id="trophaeen"
      titel={t("va.analyse.abschnitt.trophaeen")}
      basis={t(isTour ? "va.analyse.basis.trophaeenGlta" : "va.analyse.basis.trophaeenItn")}
      onLage={onLage}
    >
      {isUnread ? <PartlyReached onRetry={reload} /> : null}
      {!trophies ? (
        <LoadingState inline label={t("common.loading")} />
      ) : trophies.length > 0 ? (
        <Cabinet trophies={trophies} isUnread={isUnread} partien={f.weltPartien} />
      ) : isUnread ? null : (
        <AbschnittLeer text={t(isTour ? "va.analyse.leer.trophaeenGlta" : "va.analyse.leer.trophaeenItn")} />
      )}
      {trophies && isTour ? <GTxt variant="vaMeta">{t("va.analyse.leer.trophaeenGltaZweite")}</GTxt> : null}
    </Abschnitt>
  );
}

/**
 * A user without a linked number gets an empty list, not an error, so the page shows no notice to
 * retry. The number is put into a list for the query and then used as the key to its result.
 */
async function ownDraws(): Promise<DecidedDrawRow[]> {
  const number = (await getMyOetvLink())?.nu_intern_nr;
  return (number && (await entschiedeneNachSpieler([number])).get(number)) || [];
}

/** Of all years; null until known. Without the draws, only the unbeaten tournaments. */
function useTrophies({ f, daten }: Pick<AchievementsProps, "f" | "daten">) {
  // The GLTA world takes its trophies from titles and never uses the draws, hence the null in
  // place of a key.
  const isTour = f.welt === "glta";
  const { data: draws, failed, reload } = useLoad(isTour ? null : "ownDraws", ownDraws, "once");
  // A failed load counts only while no draws are held; draws that are there are still used.
  const isUnread = failed && !draws;
  // An empty list of draws is truthy and therefore counts as known. Only while the draws are
  // neither there nor failed does the ITN branch give null, which shows the loading state.
  const trophies = isTour
    ? daten.titel && gltaTrophaeen(daten.titel)
    : draws || isUnread
      ? [...itnTrophaeen(daten.verband, draws ?? []), ...ungeschlageneTurniere(daten.verband)]
      : null;
  return { trophies, isUnread, reload };
}

interface CabinetProps {
  trophies: readonly Trophy[];
  /** There may be more, so they are not counted. */
  isUnread: boolean;
  /** All matches of the user in this world. */
  partien: readonly MyMatch[];
}

/**
 * Prints one heading for each year, with a placeholder for trophies that have none. The identity
 * is read once here and handed to the rows.
 */
function Cabinet({ trophies, isUnread, partien }: CabinetProps) {
  const t = useT();
  const ich = useIch();
  return (
    <>
      {isUnread ? null : (
        <GTxt variant="vaRow">{t("va.analyse.erfolge.zaehlung", trophaeenZaehlung(trophies))}</GTxt>
      )}
      {trophaeenJeJahr(trophies).map(({ jahr, eintraege }) => (
        <View key={jahr}>
          <GTxt variant="vaKicker" accessibilityRole="header">
            {jahr ?? OHNE_WERT}
          </GTxt>
          {eintraege.map((trophy, i) => (
            <TrophaeenZeile key={trophy.key} x={trophy} partien={partien} ich={ich} erste={i === 0} />
          ))}
        </View>
      ))}
    </>
  );
}

interface TrophyRowProps extends Pick<CabinetProps, "partien"> {
  x: Trophy;
  ich: OwnPlayerRef;
  erste: boolean;
}

/**
 * Builds one text and wraps it in one of three ways. Matches take precedence over a link: a trophy
 * with both unfolds and does not navigate.
 */
function TrophaeenZeile({ x, partien, ich, erste }: TrophyRowProps) {
  const { t, lang } = useI18n();
  const { tinte } = useGlas();
  const router = useRouter();
  // The trophy's own matches are renamed because "partien" already means all matches of the user,
  // in which they are looked up.
  const { platz, turnier, disziplin, partner, ort, datum, ziel, siege = 0, partien: won } = x;
  // Any place other than "ungeschlagen" and 1 is worded as second place.
  const place =
    platz === "ungeschlagen"
      ? t("va.analyse.erfolge.ungeschlagen", { n: siege })
      : t(platz === 1 ? "va.analyse.erfolge.platz1" : "va.analyse.erfolge.platz2");
  // An empty name is replaced too, not only a missing one.
  const name = turnier || t("va.analyse.erfolge.unbenannt");
  // Missing parts are handed over as empty values, so the line may end up empty and is then not
  // drawn.
  const details = dotted(
    disziplin && t(`va.analyse.filter.${disziplin}`),
    partner && t("va.analyse.erfolge.mit", { partner }),
    ort,
    datum && fmtDate(datum, lang),
  );
  const text = (
    <View className="min-w-0 flex-1 items-start gap-1">
      <View className="self-start">
        <Pill label={place} tone={platz === 1 ? "positive" : "neutral"} />
      </View>
      <GTxt variant="vaRow" numberOfLines={2}>
        {name}
      </GTxt>
      {details ? <GTxt variant="vaSub">{details}</GTxt> : null}
    </View>
  );
  // The line is drawn above a row, so the first of each year goes without and the heading stays
  // free.
  const line = erste ? "" : "border-gline-hair border-t";
  // Tests for the list itself: an empty one still gives a row that unfolds. The lookup is passed
  // as a function and does not run while this row renders.
  if (won) {
    return (
      <View className={line}>
        <FoldRow head={text} accessibilityLabel={vorlese(place, name, details)}>
          <CountedMatches matches={() => partienZu(partien, won)} ich={ich} />
        </FoldRow>
      </View>
    );
  }
  const className = `min-h-11 flex-row items-center gap-3 py-2.5 ${line}`;
  // Without a target the row must not look or sound like a link, so it gets neither role nor
  // arrow.
  if (!ziel) return <View className={className}>{text}</View>;
  return (
    <Touchable
      className={className}
      accessibilityRole="link"
      accessibilityLabel={vorlese(place, name, details, t("va.analyse.erfolge.zumTurnier"))}
      onPress={() => router.push(ziel)}
    >
      {text}
      <Icon name="chevron-right" size={18} color={tinte(0.6)} />
    </Touchable>
  );
}
