/*
 * English texts for a player's form: a short reading, its basis in matches, and a long explanation
 * of how the figure arises. Many sentences come in a You and a Them variant, so a change to one
 * usually needs the same change in the other. The explanation describes a calculation done
 * elsewhere, so its statements about weights, excluded matches and uncapped values must be kept in
 * step with that calculation. The numbers arrive through slots, while some facts, such as the
 * half-weight at half a year, are written into the text.
 */
import type { form as de } from "@/i18n/de/form";

/**
 * Slots change meaning between texts: {wAufwind} and {wTop} are band names in playsLikeScale but
 * rating-point leads in effect. In how1, {q} is {ps} minus {p} and {u} is {p} minus {pn}:
 * expecting 50, a win with 65 gives 15 and a loss with 40 gives 10. A driver match with 60 games
 * in 100 against 50 expected, weighted 80%, adds 10 × 0.8 / 8 = 1 when {neff} is 8, before
 * conversion. The honest texts need parts of equal direction, 0.3 and 0.2 making 0.5; the
 * honestOpposed ones take a difference, 0.5 against 0.2 leaving 0.3.
 */
export const form: typeof de = {
  title: "Form",
  tooFew: "Too few matches for a form reading",
  tooFewBody:
    "A form figure needs at least {n}\u00a0usable singles matches. Until then we reckon with zero form and only the rating counts, the lasting part included. The other side’s form still counts: top form there (a lead of {v}\u00a0rating points) lowers the win chance at equal rating from 50 to {p} in\u00a0100. Better no number than an invented one.",
  unknownYou: "Nothing on your matches here yet",
  unknownThem: "Nothing on their matches here yet",
  unknownYouBody:
    "We don’t know your federation matches yet. Link your ÖTV account and they arrive every day; your form follows from them. Until then this only means that data is missing. It says nothing about your tennis.",
  unknownThemBody:
    "We don’t know this player’s federation matches yet. The federation only releases them when somebody asks, which happens as soon as you work out the chances. Until then this only means that data is missing. It says nothing about the player.",
  aheadYou: "Right now you play {v} rating points better than your rating would suggest.",
  aheadThem: "Right now plays {v} rating points better than their rating would suggest.",
  behindYou: "Right now you play {v} rating points weaker than your rating would suggest.",
  behindThem: "Right now plays {v} rating points weaker than their rating would suggest.",
  inlineYou: "You play just as your rating would suggest.",
  inlineThem: "Plays just as their rating would suggest.",
  shiftBetter: "{v} better than the rating",
  shiftWorse: "{v} weaker than the rating",
  playsLikeLabel: "plays like",
  playsLike: "like {v}",
  playsLikeCard: "plays like {v}",
  playsLikeShort: "like {v}",
  basis: "based on {n}\u00a0singles matches since {von}, latest on {bis}",
  reliable: "weighted by age that counts like {n}\u00a0recent matches",
  thin: "weighted by age that counts like {n}\u00a0recent matches — read with care",
  lastingUpYou: "This has held for a while: your rating is lagging behind.",
  lastingUpThem: "This has held for a while: their rating is lagging behind.",
  lastingDownYou: "This has held for a while: your rating flatters you.",
  lastingDownThem: "This has held for a while: their rating flatters them.",
  recent: "This comes mostly from the last few weeks.",
  band: {
    topform: "in top form",
    aufwind: "in good form",
    neutral: "in line with the rating",
    abwaerts: "below form",
    formtief: "in a slump",
  },
  explain: {
    ratingYou:
      "Your rating shows how strong you have been on average over the last few years. It changes slowly. Form shows how you have played lately, measured against that very number. What counts is not whether you won but how clearly: the share of games you took.",
    ratingThem:
      "The rating shows how strong a player has been on average over the last few years. It changes slowly. Form shows how they have played lately, measured against that very number. What counts is not whether they won but how clearly: the share of games they took.",
    playsLikeTitle: "What that means in rating points",
    playsLikeYou:
      "We work out form in points of its own; each is worth {je}\u00a0rating points. That puts you {a}\u00a0rating points away from your rating. Your rating of {r}, moved by that gap, is exactly the number shown as your form.",
    playsLikeThem:
      "We work out form in points of its own; each is worth {je}\u00a0rating points. That makes a gap of {a}\u00a0rating points to the rating. The rating of {r}, moved by that gap, is exactly the number shown as the form.",
    playsLikeNotRatingYou:
      "This is not a second rating: officially {r} still applies, in every record, statistic and ranking. Nor is it a forecast. It shows how well you are playing at the moment.",
    playsLikeNotRatingThem:
      "This is not a second rating: officially {r} still applies, in every record, statistic and ranking. Nor is it a forecast. It shows how well the player is playing at the moment.",
    playsLikeScale:
      "A gap of {span}\u00a0rating points or more reads “{wAufwind}”, from {top} on “{wTop}”. There is no upper limit.",
    howTitle: "How it is worked out",
    how1: "Before every match we work out the share of games to expect. With {a} against {b} that is {p} in\u00a0100. Winning {sieg} takes {ps}, which is {q} more than expected and improves the form. Against {c} it is {r}. Losing {niederlage} takes only {pn}, which is {u} fewer and costs form. A narrow win against a clearly weaker player brings almost nothing, and 6:0 6:0 counts more than 7:6 7:6.",
    how2: "Form is the average over all singles matches. The latest count most; a match half a year old counts half as much as yesterday’s. Doubles, walkovers and retirements do not count.",
    how3: "That is the recent part. The other one comes from the whole history: how far a player is from the rating in the long run. Every full rating point of that counts as {st}\u00a0rating points, just as in the win chance. Together the two parts make up the form.",
    driversTitle: "These matches are driving the number right now",
    driverWin: "Win against {name} ({itn})",
    driverLoss: "Loss against {name} ({itn})",
    driverMeta: "{g} games in 100, expected {p} · counts at {w}%",
    driverUnknown: "unknown",
    driversHint:
      "On the right you see what each match adds to the value: games won minus games expected per hundred, times the weight of the match, divided by the weight of all matches (here {neff}), converted into rating points. All matches together give the recent part of the form.",
    effectTitle: "What the number does",
    effect:
      "Between two equally rated players a form lead of {wAufwind} rating points moves the win chance from 50 to {pAufwind}, a lead of {wTop} to {pTop}.",
    effectNoCap:
      "There is no upper limit: a lead of {wUeber}\u00a0rating points, more than top form, takes the win chance to {pUeber}. A form lead exactly makes up for a rating deficit of the same size.",
    effectExample:
      "{a} and {b} are {abstand}\u00a0rating points apart, and only a form lead of the same size would make up for that. Form leads are practically never that big: top form begins at {top}.",
    emptyTitle: "Why sometimes nothing is shown",
    empty:
      "As long as the gap stays below {v}\u00a0rating points, you only see “in line with the rating” and no number. It still counts towards the win chance.",
    exactNote:
      "Nothing is deducted and nothing is capped: the win chance uses exactly the number you see as the form. With fewer than {n}\u00a0usable singles matches there is no number.",
    honestTitle: "What the number is made of",
    honestYou:
      "The gap of {v} has two parts: {d} is lasting, across your whole history, and {j} comes from the last few months. Together they make exactly the number above. We show them separately because almost half of what people call form is a rating that lags behind.",
    honestThem:
      "The gap of {v} has two parts: {d} is lasting, across the whole history, and {j} comes from the last few months. Together they make exactly the number above. We show them separately because almost half of what people call form is a rating that lags behind.",
    honestOpposedYou:
      "The gap of {v} has two parts that pull against each other: across your whole history you play {d}\u00a0rating points {dr} than your rating, while the last few months pull {j} the other way. The number above is the difference between them, not the sum.",
    honestOpposedThem:
      "The gap of {v} has two parts that pull against each other: across the whole history the player is {d}\u00a0rating points {dr} than the rating, while the last few months pull {j} the other way. The number above is the difference between them, not the sum.",
    partBetter: "better",
    partWorse: "weaker",
    splitOpposed:
      "The two parts point against each other right now: the lasting one says one thing, the last few months say another. That is not a fault, that is the actual answer.",
    curveTitle: "Over time",
    curveHintItn: "as “plays like” after each match",
    curveHint: "gap to the rating after each match",
  },
};
