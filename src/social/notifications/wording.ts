import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import type { PushPayload } from "./payload";

/** Words a notification, or null when its data lacks what that takes. Without a body the backend's own stays. */
export type Wording = (
  data: PushPayload,
  t: Translate,
  lang: Language,
) => { title: string; body: string | null } | null;
