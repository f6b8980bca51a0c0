/*
 * Picks the wording for a notification's kind from the three tables and runs it in the reader's
 * language. The backend's title and body serve as the fallback, together or for the body alone.
 */
import type { Language } from "@/i18n/language";
import { type Translate, translate } from "@/i18n/translate";
import { championshipWordings } from "./championship-wordings";
import type { PushPayload } from "./payload";
import { playerWordings } from "./player-wordings";
import { tournamentWordings } from "./tournament-wordings";

export interface NotificationTexts {
  title: string;
  body: string;
}

export interface ServerNotification extends NotificationTexts {
  kind?: string | null;
  data?: PushPayload | null;
}

/**
 * Built from own entries, so a kind such as "constructor" finds nothing. If two tables shared a
 * kind, the later table would win.
 */
const WORDINGS = new Map(
  [playerWordings, tournamentWordings, championshipWordings].flatMap((table) => Object.entries(table)),
);

/** A notification in the reader's language. The backend's own texts stand in where its data does not say enough. */
export function notificationText(
  lang: Language,
  { kind, data, title, body }: ServerNotification,
): NotificationTexts {
  const t: Translate = (key, params) => translate(lang, key, params);
  const worded = WORDINGS.get(kind ?? "")?.(data ?? {}, t, lang);
  // A wording that answers null leaves both texts to the backend; one with a null body replaces
  // just the title.
  return worded ? { title: worded.title, body: worded.body ?? body } : { title, body };
}
