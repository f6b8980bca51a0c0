import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useLoad } from "./use-load";

/** The account's player number at the ÖTV; null until known, and for everybody without a link. */
export const useMyOetvId = (): string | null =>
  useLoad("link", getMyOetvLink, "once").data?.nu_intern_nr ?? null;
