/*
 * Holds the language the screens are drawn in and hands it down through a context, together with a
 * `t` bound to it. It begins with German, takes over what `loadLang` finds, and counts as ready
 * even when that read fails.
 */
import { createContext, type ReactNode, useContext, useEffect, useState } from "react";
import { gemerkteSprache, type Language, loadLang, saveLang } from "./language";
import { loadTexts } from "./tables";
import { type Translate, translate } from "./translate";

export type I18nContextValue = {
  lang: Language;
  /** False until the stored choice has been read. */
  ready: boolean;
  setLang: (lang: Language) => void;
  t: Translate;
};

const I18nContext = createContext<I18nContextValue | null>(null);

export function I18nProvider({ children }: { children: ReactNode }) {
  const [lang, showLang] = useState<Language>("de");
  const [ready, setReady] = useState(false);

  useEffect(() => {
    loadLang()
      .then(showLang, () => {})
      .finally(() => setReady(true));
  }, []);

  const setLang = async (next: Language) => {
    // Remembers `next` before the texts are awaited. If "en" is chosen while "de" still loads, the
    // comparison below fails for "de", and the late one is not shown.
    void saveLang(next);
    await loadTexts(next).catch(() => undefined);
    // Another may have been chosen meanwhile.
    if (next === gemerkteSprache()) showLang(next);
  };
  const t: Translate = (key, params) => translate(lang, key, params);

  return (
    <I18nContext value={{ lang, ready, setLang: (next) => void setLang(next), t }}>{children}</I18nContext>
  );
}

export function useI18n(): I18nContextValue {
  const value = useContext(I18nContext);
  if (!value) throw new Error("useI18n muss innerhalb von I18nProvider genutzt werden");
  return value;
}

export const useT = (): Translate => useI18n().t;
