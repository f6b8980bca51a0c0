/*
 * Turns the text of a search field into hits, waiting for a pause of 300 ms and letting only the
 * newest search write its answer.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import { type Profile, searchProfiles } from "@/backend/profiles";

const TYPING_PAUSE_MS = 300;
const MIN_LENGTH = 2;

interface SearchState {
  hits: Profile[];
  searching: boolean;
  failed: boolean;
}

const IDLE: SearchState = { hits: [], searching: false, failed: false };

export interface ProfileSearch extends SearchState {
  /** The text is long enough to look for. */
  active: boolean;
  retry: () => void;
}

/** Looks for people by name once the user pauses typing. */
export function useProfileSearch(query: string): ProfileSearch {
  const text = query.trim();
  const active = text.length >= MIN_LENGTH;
  const [state, setState] = useState(IDLE);
  const latest = useRef(0);

  const search = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    setState((before) => ({ ...before, searching: true }));
    // A failure becomes a value here, so neither the timer nor retry has to catch a rejection.
    const answer = await searchProfiles(text).then(
      (hits) => ({ hits, failed: false }),
      () => ({ hits: [], failed: true }),
    );
    if (own === latest.current) setState({ ...answer, searching: false });
  }, [text]);

  useEffect(() => {
    if (!active) {
      setState(IDLE);
      return;
    }
    // Set before the pause is over, or old or empty hits would look like the answer to the new
    // text.
    setState((before) => ({ ...before, searching: true }));
    const timer = setTimeout(search, TYPING_PAUSE_MS);
    return () => {
      clearTimeout(timer);
      // Clearing the timer does not stop a request under way. With the number raised from 1 to 2,
      // the answer to search 1 no longer matches and is dropped.
      latest.current += 1;
    };
  }, [active, search]);

  return { ...state, active, retry: () => void search() };
}
