/*
 * Assembles the English text tree from one module per topic and exports it as a single object. The
 * type import pulls in just the shape of the German tree, which TypeScript erases, so it loads no
 * German text at run time. The other imports are real values, evaluated once when this module
 * loads. Each topic object is checked against its German counterpart twice: in its own module,
 * where that module is annotated so, and again here as part of the whole tree.
 */
import type { de } from "./de";
import { about } from "./en/about";
import { absturz } from "./en/absturz";
import { abzeichen } from "./en/abzeichen";
import { admin } from "./en/admin";
import { ausblick } from "./en/ausblick";
import { auth } from "./en/auth";
import { board } from "./en/board";
import { chance } from "./en/chance";
import { claim } from "./en/claim";
import { cockpit } from "./en/cockpit";
import { common } from "./en/common";
import { compose } from "./en/compose";
import { dev } from "./en/dev";
import { disziplin } from "./en/disziplin";
import { draw } from "./en/draw";
import { enrich } from "./en/enrich";
import { extras } from "./en/extras";
import { fav } from "./en/fav";
import { favPulse } from "./en/fav-pulse";
import { favResults } from "./en/fav-results";
import { fed } from "./en/fed";
import { feed } from "./en/feed";
import { find } from "./en/find";
import { finish } from "./en/finish";
import { form } from "./en/form";
import { friends } from "./en/friends";
import { glta } from "./en/glta";
import { gltaBlock } from "./en/glta-block";
import { gltaSaison } from "./en/glta-saison";
import { gw } from "./en/gw";
import { h2h } from "./en/h2h";
import { hintergrund } from "./en/hintergrund";
import { history } from "./en/history";
import { home } from "./en/home";
import { hub } from "./en/hub";
import { insights } from "./en/insights";
import { itn } from "./en/itn";
import { itnKlassen } from "./en/itn-klassen";
import { karriere } from "./en/karriere";
import { link } from "./en/link";
import { live } from "./en/live";
import { matchDetail } from "./en/match-detail";
import { mm } from "./en/mm";
import { mod } from "./en/mod";
import { modelCheck } from "./en/model-check";
import { modus } from "./en/modus";
import { myResults } from "./en/my-results";
import { navA } from "./en/nav-a";
import { notif } from "./en/notif";
import { odds } from "./en/odds";
import { oetv } from "./en/oetv";
import { oetvBlock } from "./en/oetv-block";
import { oetvLink } from "./en/oetv-link";
import { oetvMatch } from "./en/oetv-match";
import { official } from "./en/official";
import { onboarding } from "./en/onboarding";
import { opp } from "./en/opp";
import { player } from "./en/player";
import { pro } from "./en/pro";
import { profile } from "./en/profile";
import { psearch } from "./en/psearch";
import { psetup } from "./en/psetup";
import { quick } from "./en/quick";
import { radar } from "./en/radar";
import { rating } from "./en/rating";
import { rechenweg } from "./en/rechenweg";
import { refusal } from "./en/refusal";
import { result } from "./en/result";
import { saison } from "./en/saison";
import { saisonExtras } from "./en/saison-extras";
import { saisonKarten } from "./en/saison-karten";
import { scope } from "./en/scope";
import { season } from "./en/season";
import { settings } from "./en/settings";
import { setup } from "./en/setup";
import { share } from "./en/share";
import { shared } from "./en/shared";
import { shot } from "./en/shot";
import { stats } from "./en/stats";
import { statsHub } from "./en/stats-hub";
import { streich } from "./en/streich";
import { streichquote } from "./en/streichquote";
import { tabs } from "./en/tabs";
import { tally } from "./en/tally";
import { time } from "./en/time";
import { titel } from "./en/titel";
import { tourStats } from "./en/tour-stats";
import { tournament } from "./en/tournament";
import { turnierTag } from "./en/turnier-tag";
import { upNext } from "./en/up-next";
import { analyse } from "./en/va/analyse";
import { dossier } from "./en/va/dossier";
import { gemeinsam } from "./en/va/gemeinsam";
import { geplant } from "./en/va/geplant";
import { konto } from "./en/va/konto";
import { matchakte } from "./en/va/matchakte";
import { matches } from "./en/va/matches";
import { spieler } from "./en/va/spieler";
import { turnierakte } from "./en/va/turnierakte";
import { turniere } from "./en/va/turniere";
import { ueberblick } from "./en/va/ueberblick";
import { vorbereitung } from "./en/va/vorbereitung";
import { verbaende } from "./en/verbaende";

/**
 * The annotation makes the German tree the reference: a key it has and this object lacks fails to
 * compile, and so does an extra key written here. Shorthand properties make the import name the
 * key, so renaming an import changes the path callers use, whereas the file name is free to
 * differ, as with favPulse from fav-pulse. The blocks under va need that extra level: matches is
 * reached as en.va.matches, not en.matches. Near-twins such as saison and season, or stats and
 * statsHub, are separate entries and cannot stand in for each other. Property order carries no
 * meaning for lookups by key.
 */
export const en: typeof de = {
  va: {
    gemeinsam,
    matchakte,
    turniere,
    turnierakte,
    analyse,
    vorbereitung,
    ueberblick,
    matches,
    spieler,
    dossier,
    konto,
    geplant,
  },
  common,
  refusal,
  disziplin,
  time,
  navA,
  tabs,
  absturz,
  dev,
  auth,
  onboarding,
  psetup,
  profile,
  settings,
  about,
  admin,
  verbaende,
  notif,
  claim,
  home,
  turnierTag,
  upNext,
  pro,
  setup,
  quick,
  live,
  shot,
  result,
  finish,
  share,
  itn,
  rating,
  matchDetail,
  history,
  myResults,
  link,
  stats,
  hub,
  feed,
  compose,
  enrich,
  find,
  mod,
  friends,
  board,
  fav,
  favPulse,
  favResults,
  tournament,
  shared,
  hintergrund,
  mm,
  gw,
  glta,
  gltaBlock,
  official,
  gltaSaison,
  oetv,
  oetvBlock,
  oetvLink,
  oetvMatch,
  ausblick,
  streichquote,
  modus,
  tally,
  odds,
  draw,
  player,
  insights,
  radar,
  h2h,
  opp,
  psearch,
  chance,
  form,
  fed,
  scope,
  extras,
  modelCheck,
  rechenweg,
  itnKlassen,
  karriere,
  streich,
  saison,
  season,
  saisonKarten,
  saisonExtras,
  statsHub,
  titel,
  cockpit,
  abzeichen,
  tourStats,
};
