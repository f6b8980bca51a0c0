import { useEffect, useState } from "react";
import { loadFirstFiles } from "./screen-files";

// The entry loads this module early, so that the files arrive while the first modules are still being read.
let outcome: { failure?: unknown } | null = null;
const loading = loadFirstFiles().then(
  () => {
    outcome = {};
  },
  (failure) => {
    outcome = { failure };
  },
);

/** True once everything is there that the first screen needs. Fails as a screen does when it cannot be loaded. */
export function useFirstFiles(): boolean {
  const [result, setResult] = useState(outcome);
  useEffect(() => void loading.then(() => setResult(outcome)), []);
  if (result?.failure) throw result.failure;
  return result !== null;
}
