// The one entry point of the blocks that screens are made of. Modules in `ui/` and `federation/` import from
// the blocks' own files: the entry would lead them back to themselves.

// biome-ignore-start lint/performance/noBarrelFile: screens take many small blocks at once
export { formSkala } from "@/federation/rating/form";
export { ausblickSichtbar, itnAusblick, saetzeSichtbar, zustandPill } from "@/federation/rating/itn-history";
export { WELT_BEREIT_NOTAUSGANG_MS, weltZustandLeeren } from "@/session/world/world-state";
export {
  achsenAuswahl,
  achsenEinzug,
  achsenMarken,
  achsenMonate,
  LINIEN_EINZUG,
} from "@/ui/charts/axis";
export { MonatsAchse } from "@/ui/charts/month-axis";
export {
  anteil,
  datumsTeile,
  duelleStand,
  ergebnisSchluessel,
  formFolge,
  hatAktionen,
  initialen,
  kennzahlenSpalten,
  monatAusListe,
  OHNE_WERT,
  satzReihen,
  scoreboardVorlese,
  scoreZeilenStil,
  sichtbareAktionen,
  verlaufZeigbar,
} from "@/ui/display";
export { PartieKopf } from "@/ui/match-header/match-header";
export { TAB_LEISTE, tabLeistenMasse } from "@/ui/tab-bar-measures";
export { WeltGesperrt } from "@/ui/world/world-locked";
export { WeltBereit } from "@/ui/world/world-ready";
export { ActionRow } from "./action-row";
export { AktionenKnopf, AktionenSheet } from "./actions";
export { BackHeader } from "./back-header";
export { VA_AVATAR_GROSS, VA_RADIUS, VA_SEKUNDAER_MIN, VA_SIEGERPUNKT } from "./constants";
export { DuellePanel } from "./duels";
export { EventCard } from "./event-card";
export { BigNumber, MetricCompare, StatInline } from "./figures";
export { FilterChip, FilterSelect } from "./filter";
export { FoldArrow, FoldRow } from "./fold-row";
export { FormFooter, FormGrid, SelectField } from "./form";
export { Identitaet, IdentityRating } from "./identity";
export { InfoNote } from "./info-note";
export { ListCard } from "./list-card";
export { dossierZiel } from "./navigation";
export { DateBox, NextMatchCard } from "./next-match-card";
export { PageHeader, WorldSwitch } from "./page-header";
export { HeroPanel, Panel } from "./panel";
export { Pill } from "./pill";
export { SpielerName } from "./player-name";
export { PlayerRow } from "./player-row";
export { PrimaryButtonVA } from "./primary-button";
export { FormResults, ResultBadge } from "./results";
export { SearchBox } from "./search-box";
export { SecondaryButton } from "./secondary-button";
export { MonthHeader, SectionRow } from "./section-header";
export { Shortcut, ShortcutRow } from "./shortcut";
export { Skelett, SkelettBalken, SkelettKarte } from "./skeleton";
export { KleinerUmschalter, KompaktSchalter, SegmentsVA, TabsLine } from "./switches";
export { ReiterInhalt } from "./tab-contents";
export { TextLink } from "./text-link";
export { BilanzVerlaufKarte } from "./trend-card";
export { SiegchanceBalken } from "./win-chance-bar";
export { SiegchanceZeile } from "./win-chance-row";
// biome-ignore-end lint/performance/noBarrelFile: screens take many small blocks at once
