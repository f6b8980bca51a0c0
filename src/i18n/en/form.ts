import type { form as de } from "@/i18n/de/form";

export const form: typeof de = {
  title: "Form",
  tooFew: "Too few matches for a form reading",
  tooFewBody:
    "A form reading needs at least {n}\u00a0usable singles matches. Until then it counts as zero here and the rating decides alone, the lasting part included. On the other side form still counts: top form there (a lead of {v} rating points) lowers the win chance at equal rating from 50 to {p} in 100. An invented number would be worse than none.",
  unknownYou: "Nothing on your matches here yet",
  unknownThem: "Nothing on their matches here yet",
  unknownYouBody:
    "Your federation matches are not known here yet. Link your ÖTV account and they arrive daily, with the form that follows from them. Until then this text speaks about the data, not about you.",
  unknownThemBody:
    "This player’s federation matches are not known here yet. The federation releases them only when they are fetched for a player, which happens once chances are worked out. Until then this text speaks about the data, not about the player.",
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
      "Your rating says how strong you were on average over the last years, and it moves slowly. Form says how you played lately, measured against exactly that number: not whether you won, but how clearly, by the share of games.",
    ratingThem:
      "The rating says how strong a player was on average over the last years, and it moves slowly. Form says how they played lately, measured against exactly that number: not whether they won, but how clearly, by the share of games.",
    playsLikeTitle: "What that means in rating points",
    playsLikeYou:
      "Form is worked out in points of its own; one of them is worth {je} rating points. Converted, your gap is {a} rating points. Your rating of {r}, moved by that gap, is exactly the number shown as your form.",
    playsLikeThem:
      "Form is worked out in points of its own; one of them is worth {je} rating points. Converted, the gap is {a} rating points. The rating of {r}, moved by that gap, is exactly the number shown as the form.",
    playsLikeNotRatingYou:
      "This is no second rating: officially {r} still stands, in every record, statistic and ranking. It is no forecast either. It says how strongly you play today.",
    playsLikeNotRatingThem:
      "This is no second rating: officially {r} still stands, in every record, statistic and ranking. It is no forecast either. It says how strongly the player plays today.",
    playsLikeScale:
      "From a gap of {span} rating points this says “{wAufwind}”, from {top} “{wTop}”. There is no cap.",
    howTitle: "How it is worked out",
    how1: "Before every match the expected share of games is fixed. With {a} against {b} it is {p} in 100. Winning {sieg} then gives {ps}, {q} above expectation, and that is credited. Against {c} it is {r}. Losing {niederlage} then gives {pn}, {u} below, and that costs. A narrow win against a clearly weaker player brings almost nothing, and 6:0 6:0 counts more than 7:6 7:6.",
    how2: "Form is the average over all singles matches. The latest count most; a match half a year old counts half as much as yesterday’s. Doubles, walkovers and retirements do not count.",
    how3: "That is the recent part. The second one comes from the whole history: a player’s lasting distance from the rating. One whole rating point of deviation comes through as {st} rating points, just as strongly as in the win chance. Both parts together give the form.",
    driversTitle: "These matches are driving the number right now",
    driverWin: "Win against {name} ({itn})",
    driverLoss: "Loss against {name} ({itn})",
    driverMeta: "{g} games in 100, expected {p} · counts at {w}%",
    driverUnknown: "unknown",
    driversHint:
      "On the right is each match’s share of the value: games won minus games expected per hundred, times the match’s weight, divided by the weight of all matches (here {neff}), converted into rating points. All matches together give the recent part of the form.",
    effectTitle: "What the number does",
    effect:
      "Between two equally rated players a form lead of {wAufwind} rating points moves the win chance from 50 to {pAufwind}, a lead of {wTop} to {pTop}.",
    effectNoCap:
      "There is no cap: a lead of {wUeber} rating points, more than top form, turns it into {pUeber}. A form lead makes up exactly for a rating deficit of the same size.",
    effectExample:
      "Between {a} and {b} lie {abstand} rating points, and only a form lead as large would make up for them. Players are practically never that far apart in form: top form begins at {top}.",
    emptyTitle: "Why sometimes nothing is shown",
    empty:
      "While the gap stays under {v} rating points, this only says “in line with the rating”, without a number. The value still counts in the win chance.",
    exactNote:
      "Nothing is subtracted and nothing is capped: the number on the tile is exactly the one the win chance uses. Below {n}\u00a0usable singles matches there is no number.",
    honestTitle: "What the number is made of",
    honestYou:
      "The gap of {v} consists of two parts that are worked out apart: {d} is lasting, over your whole history, and {j} comes from the last months. Together they give exactly the number above. They are shown apart because almost half of what is called form is a rating that lags behind.",
    honestThem:
      "The gap of {v} consists of two parts that are worked out apart: {d} is lasting, over the whole history, and {j} comes from the last months. Together they give exactly the number above. They are shown apart because almost half of what is called form is a rating that lags behind.",
    honestOpposedYou:
      "The gap of {v} consists of two parts that point against each other: across your whole history you stand {d} rating points {dr} than your rating, while the last months bring {j} the other way. The number above is their difference, not their sum.",
    honestOpposedThem:
      "The gap of {v} consists of two parts that point against each other: across the whole history the player stands {d} rating points {dr} than the rating, while the last months bring {j} the other way. The number above is their difference, not their sum.",
    partBetter: "better",
    partWorse: "weaker",
    splitOpposed:
      "The two parts point against each other right now: the lasting one says one thing, the last few months say another. That is not a fault, that is the actual answer.",
    curveTitle: "Over time",
    curveHintItn: "as “plays like” after each match",
    curveHint: "gap to the rating after each match",
  },
};
