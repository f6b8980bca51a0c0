/*
 * Sums up a player's current standing in one panel: ITN, last change, national rank, club, form
 * and licence. StandingPanel takes an OfficialRecord apart and passes the pieces to small
 * components that format them. A frozen tournament day takes precedence over a pending change and
 * also suppresses the last change, so at most one of these notes is visible. The licence line
 * depends on the current time and appears only when the licence needs attention.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { klassenRangText, licenceDaysLeft, licenceNeedsAttention } from "@/federation/oetv/standing";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { FrozenItnDay } from "@/federation/rating/itn-history";
import type { OetvLinkRow } from "@/federation/types";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { FormKarte } from "@/ui/form-view/form-card";
import { CHANGE, ItnChangeText, PendingItnText } from "@/ui/form-view/itn-change-text";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import type { OfficialRecord } from "./load-official";

/** Where the user stands: ITN, rank, form, and what is about to change. */
export function StandingPanel({ link, standing, points, frozen, pending, ...own }: OfficialRecord) {
  const t = useT();
  const semantik = useSemantik();
  // Without a standing this is null: the figure then shows OHNE_WERT, and the form card gets null
  // as its wertung.
  const itn = standing?.itn ?? null;
  // While a day is frozen, FrozenDay shows that day's own delta, and a last change beside it would
  // be a second, different number. A change of 0 is hidden too, as the check below is for
  // truthiness.
  const change = frozen ? null : points.at(-1)?.delta;
  // dotted gets whichever of the three details the link has; if the result is empty, the line is
  // omitted.
  const club = dotted(link.club_name, link.federation_short, link.licence_type);
  return (
    <Panel className="gap-2">
      <View className="flex-row items-start justify-between gap-3">
        <Figure label={t("oetv.itn")} value={itn === null ? OHNE_WERT : fmtItn(itn)} isLarge />
        {change ? (
          <Figure
            label={t("oetv.lastChange")}
            value={fmtItnDelta(change)}
            style={itnDeltaStil(change, semantik)}
          />
        ) : null}
        <Figure
          label={t("oetv.natRank")}
          value={String(standing?.nat_rank ?? OHNE_WERT)}
          note={klassenRangText(standing, t)}
        />
      </View>
      {club ? <GTxt variant="vaSub">{club}</GTxt> : null}
      {frozen ? <FrozenDay {...frozen} /> : pending ? <PendingItnText pending={pending} /> : null}
      <FormKarte
        variante="zeile"
        selbst
        divider
        form={own.form}
        kurve={own.formCurve}
        unbekannt={!own.hasMatches}
        wertung={itn}
      />
      <LicenceWarning link={link} />
    </Panel>
  );
}

interface FigureProps {
  label: string;
  value: string;
  note?: string | null;
  isLarge?: boolean;
  style?: { color: string };
}

/**
 * Caption, value and optional note, read out under one label. isLarge selects the bigger variant,
 * which gets no fixed line height, and style colours the value alone.
 */
function Figure({ label, value, note, isLarge = false, style }: FigureProps) {
  return (
    <Spoken label={vorlese(label, value, note)} className="shrink gap-0.5">
      <GTxt variant="vaMeta">{label}</GTxt>
      <FitText
        variant={isLarge ? "stat" : "vaValue"}
        className={isLarge ? "" : "leading-[32px]"}
        style={style}
      >
        {value}
      </FitText>
      {note ? <GTxt variant="vaMeta">{note}</GTxt> : null}
    </Spoken>
  );
}

/** A tournament day that still runs, as it will probably end. */
function FrozenDay({ matches, tag, ende, delta }: FrozenItnDay) {
  const { t, lang } = useI18n();
  // n is the number of matches that day and v the ITN it is expected to end at. CHANGE holds the
  // place of the change, whose value is handed over as delta.
  const text = t("oetv.dayPending", { n: matches, date: fmtDate(tag, lang), v: fmtItn(ende), d: CHANGE });
  return <ItnChangeText className="text-gink" text={text} delta={delta} />;
}

function LicenceWarning({ link }: { link: OetvLinkRow }) {
  const { t, lang } = useI18n();
  const { error } = useSemantik();
  // The same moment goes to both licence functions, so that the days left and the need for a
  // warning cannot disagree about the time.
  const now = useNow().getTime();
  const n = licenceDaysLeft(link, now);
  // null means that no days can be given. A licence that needs no attention yet gets no line
  // either.
  if (n === null || !licenceNeedsAttention(link, now)) return null;
  const date = fmtDate(link.licence_expiry, lang);
  // Three wordings by days left: with n = 12 the text names the number and the date, with 0 it
  // says today, and below 0 it says expired.
  return (
    <GTxt variant="vaSub" style={{ color: error }}>
      {n > 0
        ? t("oetv.licenceExpiry", { n, date })
        : t(n === 0 ? "oetv.licenceToday" : "oetv.licenceExpired", { date })}
    </GTxt>
  );
}
