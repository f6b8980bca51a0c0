import { useEffect, useState } from "react";
import { getMyOetvLink } from "./mirror";

/** The account's player number at the ÖTV; null until known, and for everybody without a link. */
export function useMyOetvId(): string | null {
  const [id, setId] = useState<string | null>(null);

  useEffect(() => {
    let current = true;
    getMyOetvLink().then(
      (link) => {
        if (current) setId(link?.nu_intern_nr ?? null);
      },
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, []);

  return id;
}
