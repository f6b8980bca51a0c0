/*
 * Gathers the sections under ./de into the one object `de`, through which their entries are
 * reached by path. Nothing is computed here: each section is imported by name and entered in
 * shorthand, so the name a section exports is also its key, while its file may be spelled
 * differently, as with `favPulse` from fav-pulse. The sections from ./de/va sit one level deeper,
 * under `va`, and the others stand at the top.
 */
import { about } from "./de/about";
import { absturz } from "./de/absturz";
import { abzeichen } from "./de/abzeichen";
import { admin } from "./de/admin";
import { ausblick } from "./de/ausblick";
import { auth } from "./de/auth";
import { board } from "./de/board";
import { chance } from "./de/chance";
import { claim } from "./de/claim";
import { cockpit } from "./de/cockpit";
import { common } from "./de/common";
import { compose } from "./de/compose";
import { dev } from "./de/dev";
import { disziplin } from "./de/disziplin";
import { draw } from "./de/draw";
import { enrich } from "./de/enrich";
import { extras } from "./de/extras";
import { fav } from "./de/fav";
import { favPulse } from "./de/fav-pulse";
import { favResults } from "./de/fav-results";
import { fed } from "./de/fed";
import { feed } from "./de/feed";
import { find } from "./de/find";
import { finish } from "./de/finish";
import { form } from "./de/form";
import { friends } from "./de/friends";
import { glta } from "./de/glta";
import { gltaBlock } from "./de/glta-block";
import { gltaSaison } from "./de/glta-saison";
import { gw } from "./de/gw";
import { h2h } from "./de/h2h";
import { hintergrund } from "./de/hintergrund";
import { history } from "./de/history";
import { home } from "./de/home";
import { hub } from "./de/hub";
import { insights } from "./de/insights";
import { itn } from "./de/itn";
import { itnKlassen } from "./de/itn-klassen";
import { karriere } from "./de/karriere";
import { link } from "./de/link";
import { live } from "./de/live";
import { matchDetail } from "./de/match-detail";
import { mm } from "./de/mm";
import { mod } from "./de/mod";
import { modelCheck } from "./de/model-check";
import { modus } from "./de/modus";
import { myResults } from "./de/my-results";
import { navA } from "./de/nav-a";
import { notif } from "./de/notif";
import { odds } from "./de/odds";
import { oetv } from "./de/oetv";
import { oetvBlock } from "./de/oetv-block";
import { oetvLink } from "./de/oetv-link";
import { oetvMatch } from "./de/oetv-match";
import { official } from "./de/official";
import { onboarding } from "./de/onboarding";
import { opp } from "./de/opp";
import { player } from "./de/player";
import { pro } from "./de/pro";
import { profile } from "./de/profile";
import { psearch } from "./de/psearch";
import { psetup } from "./de/psetup";
import { quick } from "./de/quick";
import { radar } from "./de/radar";
import { rating } from "./de/rating";
import { rechenweg } from "./de/rechenweg";
import { refusal } from "./de/refusal";
import { result } from "./de/result";
import { saison } from "./de/saison";
import { saisonExtras } from "./de/saison-extras";
import { saisonKarten } from "./de/saison-karten";
import { scope } from "./de/scope";
import { season } from "./de/season";
import { settings } from "./de/settings";
import { setup } from "./de/setup";
import { share } from "./de/share";
import { shared } from "./de/shared";
import { shot } from "./de/shot";
import { stats } from "./de/stats";
import { statsHub } from "./de/stats-hub";
import { streich } from "./de/streich";
import { streichquote } from "./de/streichquote";
import { tabs } from "./de/tabs";
import { tally } from "./de/tally";
import { time } from "./de/time";
import { titel } from "./de/titel";
import { tourStats } from "./de/tour-stats";
import { tournament } from "./de/tournament";
import { turnierTag } from "./de/turnier-tag";
import { upNext } from "./de/up-next";
import { analyse } from "./de/va/analyse";
import { dossier } from "./de/va/dossier";
import { gemeinsam } from "./de/va/gemeinsam";
import { geplant } from "./de/va/geplant";
import { konto } from "./de/va/konto";
import { matchakte } from "./de/va/matchakte";
import { matches } from "./de/va/matches";
import { spieler } from "./de/va/spieler";
import { turnierakte } from "./de/va/turnierakte";
import { turniere } from "./de/va/turniere";
import { ueberblick } from "./de/va/ueberblick";
import { vorbereitung } from "./de/va/vorbereitung";
import { verbaende } from "./de/verbaende";

/**
 * A new section needs both its import and an entry here; the import alone does not make it
 * reachable. Renaming an export changes the key and with it every path that reads it, unless the
 * entry is written as `key: name`. Similar names are separate sections, such as `saison` and
 * `season` or `share` and `shared`. `matches` exists only as `de.va.matches`. There is no type
 * annotation, so the object's type follows from the sections, and a key removed here is gone from
 * the type as well. The order of entries does not affect lookups by key.
 */
export const de = {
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
