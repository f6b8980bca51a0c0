/**
 * Words the detail view of a federation match, both the player's own and one from another player's
 * mirrored history. The mirrored kind has fewer fields, and mirrorLimits says they do not exist
 * rather than failed to load. dayChainHint explains why two values can differ: matches on one day
 * share a starting rating and are settled overnight, so the single-match value ignores the others.
 */
export const oetvMatch = {
  mirrorGoneBody:
    "Diese Partie steht nicht mehr in der gespiegelten Historie dieses Spielers. Der Spiegel wird über Nacht neu geschrieben.",
  mirrorLimits:
    "Zu einer fremden Partie führt der Verband nur diese Angaben. Runde, Platz, Auslosung und Wertungsverlauf gibt es nur an deinen eigenen Partien: Sie fehlen hier nicht, es gibt sie nicht.",
  mirrorOfAnon: "Aus der gespiegelten Verbandshistorie",
  mirrorOf: "Aus der Verbandshistorie von {name}",
  withPartner: "mit {name}",
  rating: "Wertung",
  dayChain: "voraussichtlicher Tagesabschluss",
  dayChainHint:
    "An diesem Tag stehen {n}\u00a0Partien auf demselben Ausgangswert; der Verband verrechnet sie erst über Nacht. Zusammen ergeben sie voraussichtlich {v} — der Wert daneben rechnet so, als wäre dies die einzige Partie des Tages gewesen.",
  counted: "Gewertet",
  notCounted: "nein",
  discarded: "Streichresultat",
  discardedDelta: "Streichresultat ({d})",
  discipline: "Disziplin",
  sets: "Sätze",
  games: "Spiele",
  fromDraw: "Aus der Auslosung",
  competition: "Bewerb",
  round: "Runde",
  scheduled: "Anspiel",
  court: "Platz",
  venue: "Anlage",
  noTournament:
    "Zu diesem Bewerb gibt es kein Turnier im Kalender — bei Ligapartien führt der Verband weder Auslosung noch PDF.",
  gone: "Diese Partie steht nicht mehr da",
  goneBody: "Sie ist aus deiner Verbandsbilanz verschwunden — oder gehört zu einem anderen Konto.",
};
