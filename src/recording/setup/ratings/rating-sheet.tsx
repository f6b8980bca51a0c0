/*
 * Lets the user decide whether the match is rated, under which system, and with which ratings. The
 * three parts share one setup object: they read the derived draft and the form from it and write
 * through its change function, so a choice in the upper parts decides what the lower ones show. No
 * part keeps a copy of its own.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { ItnField } from "@/matches/itn-forecast/itn-field";
import { liveConfig, resultConfig } from "@/recording/setup/match-draft";
import type { MatchSetup } from "@/recording/setup/use-match-setup";
import { RATING_SYSTEMS } from "@/store/rating-systems";
import type { RatingSystemId } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { GltaEntryDivisionAnzeige } from "./glta-entry-division-view";
import { LkLivePreview } from "./lk-live-preview";
import { RatingNumField } from "./rating-num-field";
import { SwissClassField } from "./swiss-class-field";

interface RatingSheetProps {
  open: boolean;
  setup: MatchSetup;
  onClose: () => void;
}

/** What the match counts for, and the ratings to reckon with. */
export function RatingSheet({ open, setup, onClose }: RatingSheetProps) {
  const t = useT();
  return (
    <Sheet open={open} onClose={onClose} title={t("va.vorbereitung.zuordnung.sheetTitel")}>
      <View className="gap-4 pb-2">
        <KindChoice setup={setup} />
        <SystemChoice setup={setup} />
        <Ratings setup={setup} />
      </View>
    </Sheet>
  );
}

/**
 * Offers the choice between a fun match and a rated one, or a plain line of text where there is
 * nothing to choose.
 */
function KindChoice({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { festePaarung, regel, offer, draft, change } = setup;
  // Comes before the other checks, so a fixed pairing shows its note whatever the rule allows.
  if (festePaarung) return <GTxt variant="vaSub">{t("va.vorbereitung.zuordnung.fest")}</GTxt>;
  if (!regel.artWaehlbar) return <GTxt variant="vaRow">{t("setup.fun")}</GTxt>;
  // With exactly one system on offer the button carries its label, so ["lk"] shows the LK label;
  // none or several give the general "rated" text. The stored kind is "itn" for a rated match of
  // whichever system.
  const [only, ...others] = offer.offered;
  return (
    <SegmentsVA
      options={[
        { value: "fun", label: t("setup.fun") },
        { value: "itn", label: only && others.length === 0 ? RATING_SYSTEMS[only].label : t("setup.rated") },
      ]}
      value={draft.rating.match_kind}
      onChange={(kind) =>
        change((form) => {
          // A rated match is never played on time.
          const whistle_mode = form.config.whistle_mode && kind === "fun";
          // Switching to a rated match turns whistle_mode off; going back to fun keeps the value
          // as it is then and does not turn it on again.
          return { ...form, kind, config: { ...form.config, whistle_mode } };
        })
      }
    />
  );
}

/**
 * Offers the systems as chips, those ready to use first and those that can be added after them
 * with a plus sign.
 */
function SystemChoice({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { regel, offer, draft, change, meineSysteme } = setup;
  const { offered, addable, system } = offer;
  // One system alone is no choice: one offered and none addable hides the chips, one of each shows
  // them.
  if (!regel.artWaehlbar || !draft.rating.ratingSystem || offered.length + addable.length < 2) return null;
  // Selects the system and records it as added in a single change, whereas a chip that is already
  // offered only sets the system.
  const add = (added: RatingSystemId) =>
    change((form) => ({ ...form, system: added, added: [...form.added, added] }));
  return (
    <View className="gap-2">
      <GTxt variant="vaMeta">{t("setup.ratingSystem")}</GTxt>
      <View className="flex-row flex-wrap gap-2">
        {offered.map((one) => (
          <SelectChip
            key={one}
            label={RATING_SYSTEMS[one].label}
            selected={one === system}
            onPress={() => change({ system: one })}
          />
        ))}
        {addable.map((one) => (
          <SelectChip
            key={one}
            label={`+ ${RATING_SYSTEMS[one].label}`}
            selected={false}
            onPress={() => add(one)}
          />
        ))}
      </View>
      {system && !meineSysteme.includes(system) ? (
        <GTxt variant="vaSub">{t("setup.oneOffSystem")}</GTxt>
      ) : null}
    </View>
  );
}

/**
 * The system in the draft decides which inputs appear; without one, as when none is set, nothing
 * is drawn.
 */
function Ratings({ setup }: { setup: MatchSetup }) {
  switch (setup.draft.rating.ratingSystem) {
    case "itn":
      return <ItnValues setup={setup} />;
    case "lk":
      return <LkValues setup={setup} />;
    case "glta":
      return <GltaValue setup={setup} />;
    case "swiss":
      return <SwissValues setup={setup} />;
    default:
      return null;
  }
}

/**
 * Shows an ITN field for each player. Values and their secure flags live in the form under the
 * player's name.
 */
function ItnValues({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { players, form, change, draft, role, mitOetv } = setup;
  // In a match from this source every field is locked, and the hint below changes to match.
  const official = draft.quelle === "oetv";
  // An entry has to exist for every player, though its ITN may be null. Until then only title and
  // hint appear, because an editable field is keyed by name alone and would not be remounted when
  // its value arrives.
  const known = players.every((name) => form.itn.has(name));
  // The federation says what the user's own ITN is.
  const isOwn = (name: string) => role === "self" && mitOetv && name === form.names.a.trim();
  // Replaces the whole entry, so callers pass the unchanged half along. Building on the form
  // handed in, not the rendered one, keeps an edit made just before, and the new Map leaves the
  // old form untouched.
  const enter = (name: string, entry: { itn: number | null; secure: boolean }) =>
    change((before) => ({ ...before, itn: new Map([...before.itn, [name, entry]]) }));
  return (
    <View className="gap-3">
      <GTxt variant="vaMeta">{t("setup.itnTitle")}</GTxt>
      {known
        ? players.map((name) => {
            // The entry exists once known is true; the defaults cover what the type of get still
            // allows.
            const { itn = null, secure = true } = form.itn.get(name) ?? {};
            return (
              <ItnField
                // A field keeps what is typed; one that nobody can type in follows the federation.
                key={official ? `${name} ${itn}` : name}
                label={name}
                value={itn}
                secure={secure}
                editable={!official && !isOwn(name)}
                immediate
                onCommit={(next) => enter(name, { itn: next, secure })}
                onToggleSecure={() => enter(name, { itn, secure: !secure })}
              />
            );
          })
        : null}
      <GTxt variant="vaSub">{t(official ? "setup.fixedItnHint" : "setup.itnHint")}</GTxt>
    </View>
  );
}

/**
 * Each typed LK goes into the form's map, and the preview reads that same map, so its outlook
 * follows the typing. The name is the key: another player in the same place gets a fresh field
 * with their own value.
 */
function LkValues({ setup }: { setup: MatchSetup }) {
  const t = useT();
  // The mode picks the rules that weigh the preview: those of the entered result in "ergebnis",
  // otherwise those of the live draft.
  const { players, form, change, draft, modus } = setup;
  return (
    <View className="gap-3">
      <GTxt variant="vaMeta">{t("setup.lkTitle")}</GTxt>
      {players.map((name) => (
        <RatingNumField
          key={name}
          label={name}
          system="lk"
          value={form.lk.get(name) ?? null}
          onCommit={(lk) => change((before) => ({ ...before, lk: new Map([...before.lk, [name, lk]]) }))}
        />
      ))}
      <LkLivePreview
        names={players}
        drafts={form.lk}
        discipline={form.discipline}
        config={modus === "ergebnis" ? resultConfig(form) : liveConfig(draft)}
      />
      <GTxt variant="vaSub">{t("setup.lkHint")}</GTxt>
    </View>
  );
}

/**
 * Has no input. A match from a GLTA draw shows the label of its draw; otherwise the user's ranked
 * division appears, if there is one.
 */
function GltaValue({ setup }: { setup: MatchSetup }) {
  const { draft, gltaDivision } = setup;
  if (!draft.glta) return gltaDivision ? <GltaEntryDivisionAnzeige eintrag={gltaDivision} /> : null;
  // A draw without a label shows nothing and does not fall back to the division.
  const label = draft.glta.fixture.match.draw_label;
  return label ? <GTxt variant="vaRow">{label}</GTxt> : null;
}

/**
 * Shows a class picker for each player. Deselecting stores null under the name, which reads the
 * same as having no entry.
 */
function SwissValues({ setup }: { setup: MatchSetup }) {
  const t = useT();
  const { players, form, change } = setup;
  return (
    <View className="gap-4">
      <GTxt variant="vaMeta">{t("setup.swissTitle")}</GTxt>
      {players.map((name) => (
        <SwissClassField
          key={name}
          label={name}
          value={form.swiss.get(name) ?? null}
          onChange={(code) =>
            change((before) => ({ ...before, swiss: new Map([...before.swiss, [name, code]]) }))
          }
        />
      ))}
      <GTxt variant="vaSub">{t("setup.swissHint")}</GTxt>
    </View>
  );
}
