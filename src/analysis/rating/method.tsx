/*
 * Renders a page that explains the rating figures one panel at a time and then measures the
 * ratings against the user's own results. `useStatsDaten` supplies the matches and the
 * federation's rows; they go through `DataScreen`, which hands them to the render function once
 * they are known. `ModelCheck` works out a quality and an account from the same federation rows
 * and puts under each a fold with the matches behind it. The full match list serves only to find
 * those matches for display, never for the calculation.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { gehoertZuDisziplin } from "@/federation/discipline";
import { modellGuete, partieErwartung } from "@/federation/rating/win-chance";
import type { OetvMatchRow } from "@/federation/types";
import { fmtDate, fmtDayShort, fmtDezimal } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { type AccountPoint, kontoVerlauf, partienZu } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadingState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import { STREICHUNGEN_HREF } from "../areas";
import { MatchesFold } from "../counted-matches";
import { useStatsDaten } from "../use-analysis-data";
import { Curve } from "./curve";
import { ModelCheckCard } from "./model-check-card";

/**
 * Each entry is built into two translation keys, `rechenweg.<part>.titel` and
 * `rechenweg.<part>.kurz`, so a new part needs both texts. `as const` keeps the literal names,
 * from which the keys get their exact type.
 */
const WITHOUT_LINK = ["wertung", "form", "grenze"] as const;

/** Explains every figure of the rating page, and how well the expectations have met the user's results. */
export function Rechenweg() {
  const t = useT();
  const router = useRouter();
  const { alle, verband, neuLaden } = useStatsDaten();
  // The data stays undefined until `alle` is there. An empty list counts as known, so somebody
  // without matches gets the explanations and not the placeholder for ever.
  const load = {
    data: alle ? { alle, verband } : undefined,
    failed: false,
    loading: !alle,
    // `neuLaden` starts its loads without waiting for them, so `true` means that they have been
    // started, not that new data has arrived.
    reload: async () => {
      neuLaden();
      return true;
    },
  };
  return (
    <DataScreen
      title={t("rechenweg.titel")}
      subtitle={t("rechenweg.untertitel")}
      fallback="/analyse/wertung"
      gate={useWeltTor("itn")}
      load={load}
      placeholder={<LoadingState inline label={t("common.loading")} />}
    >
      {(known) => (
        <View className="gap-4">
          {WITHOUT_LINK.map((part) => (
            <Weg key={part} titel={t(`rechenweg.${part}.titel`)} kurz={t(`rechenweg.${part}.kurz`)} />
          ))}
          <Weg
            titel={t("rechenweg.streichungen.titel")}
            kurz={t("rechenweg.streichungen.kurz")}
            linkLabel={t("va.analyse.link.streichungen")}
            onPress={() => router.push(STREICHUNGEN_HREF)}
          />
          <ModelCheck {...known} />
        </View>
      )}
    </DataScreen>
  );
}

/**
 * `linkLabel` and `onPress` belong together: with only one of them `Weg` shows no link.
 */
interface ExplanationProps {
  titel: string;
  kurz: string;
  linkLabel?: string;
  onPress?: () => void;
}

function Weg({ titel, kurz, linkLabel, onPress }: ExplanationProps) {
  return (
    <View>
      <SectionRow title={titel} />
      <GlassPanel className="gap-1 p-4">
        <GTxt variant="caption">{kurz}</GTxt>
        {linkLabel && onPress ? <TextLink label={linkLabel} onPress={onPress} /> : null}
      </GlassPanel>
    </View>
  );
}

interface ModelCheckProps {
  alle: readonly MyMatch[];
  verband: readonly OetvMatchRow[];
}

/** Whether the ratings said beforehand who would win. */
const hadExpectation = (row: OetvMatchRow) =>
  gehoertZuDisziplin(row, "einzel") && partieErwartung(row) !== null;

/**
 * Quality and account can be absent independently of each other, so each has its own condition
 * below. With neither, the whole part goes, or its heading would stand above nothing.
 */
function ModelCheck({ alle, verband }: ModelCheckProps) {
  const t = useT();
  const guete = modellGuete(verband);
  const account = kontoVerlauf(verband);
  if (!guete && !account) return null;
  // Kept as a function so that the rows are filtered only when a fold calls its `matches`. The
  // fold of the quality takes the whole list; that of the account also leaves out the discarded
  // rows.
  const expected = () => verband.filter(hadExpectation);
  return (
    <View className="gap-3">
      <Weg titel={t("rechenweg.guete.titel")} kurz={t("rechenweg.guete.kurz")} />
      {guete ? (
        <View>
          <ModelCheckCard guete={guete} />
          <MatchesFold matches={() => partienZu(alle, expected())} />
        </View>
      ) : null}
      {account ? (
        <View>
          <AccountCard account={account} />
          <MatchesFold
            matches={() =>
              partienZu(
                alle,
                expected().filter(({ discarded }) => !discarded),
              )
            }
          />
        </View>
      ) : null}
    </View>
  );
}

/** The account never swings less than this on its axis. */
const SWING_MIN = 2;

/**
 * Draws the account as a curve around zero, with the same room above and below it.
 */
function AccountCard({ account }: { account: readonly AccountPoint[] }) {
  const { t, lang } = useI18n();
  // The largest distance from zero in either direction, plus 1 as a margin. Balances of 1.5 and
  // -3.2 give 4.2, so the axis runs from -4.2 to 4.2; if none goes beyond 0.8, `SWING_MIN` makes
  // it 3.
  const swing = account.reduce((max, { saldo }) => Math.max(max, Math.abs(saldo)), SWING_MIN) + 1;
  // Looks at the first and the last point only, which presumes that the points are in order of
  // date. Within one year the days are labelled by `fmtDayShort`, otherwise by `fmtDate`.
  const isOneYear = account[0]?.datum.slice(0, 4) === account.at(-1)?.datum.slice(0, 4);
  return (
    <GlassPanel className="gap-2 p-4">
      <GTxt variant="label" accessibilityRole="header">
        {t("modelCheck.kontoTitel")}
      </GTxt>
      <Curve
        titel={t("modelCheck.kontoTitel")}
        punkte={account.map(({ datum, saldo }) => ({ datum, wert: saldo }))}
        tag={(day) => (isOneYear ? fmtDayShort : fmtDate)(day, lang)}
        zahl={(saldo) => fmtDezimal(saldo, 1, lang)}
        unit=""
        decimals={1}
        notation="sprache"
        // Wide enough for zero to stand in the middle.
        minSpanne={4 * swing}
        yFloor={-swing}
        yCeil={swing}
      />
      <GTxt variant="caption">{t("modelCheck.kontoHint")}</GTxt>
    </GlassPanel>
  );
}
