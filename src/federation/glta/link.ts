import { eigeneKontoId, leseKonto } from "@/backend/account";
import { backend } from "@/backend/client";
import { rpcOderRueckfall } from "@/backend/fallback";
import { leereIdentitaetsCache } from "@/backend/identity";
import { leereAlleMemos, memo } from "@/backend/memo";
import { ladeMeinProfil } from "@/backend/my-profile";
import type { GltaPerson } from "./person";

/** The GLTA identity that a profile names. */
export interface GltaLink {
  glta_player_ref: string | null;
  glta_player_name: string | null;
}

export interface GltaLinkCandidate {
  profile_guid: string;
  name: string;
  country: string | null;
}

export interface LinkedProfile extends GltaLink {
  id: string;
  display_name: string | null;
  avatar_url: string | null;
}

/** The federation does not know this name with this member number. */
export class GltaLinkNichtBestaetigt extends Error {
  override name = "GltaLinkNichtBestaetigt";

  constructor() {
    super("glta link not verified");
  }
}

/** The player with this name and member number, or null. */
export async function gltaLinkVerify(name: string, memberId: string): Promise<GltaLinkCandidate | null> {
  const { data, error } = await backend
    .rpc("glta_link_verify", { p_name: name, p_member_id: memberId })
    .overrideTypes<GltaLinkCandidate[], { merge: false }>();
  if (error) throw error;
  return data[0] ?? null;
}

/** The account's own GLTA identity; null without an account or a profile. */
export const getMyGltaLink = memo(
  "getMyGltaLink",
  async (): Promise<GltaLink | null> => {
    const { id, error } = await leseKonto();
    if (error) throw error;
    if (!id) return null;
    const profile = await ladeMeinProfil(id, ["glta_player_ref", "glta_player_name"]);
    return profile as GltaLink | null;
  },
  5 * 60_000,
);

/** The player of the tour that an account is linked to. */
export function personOfLink(link: GltaLink | null | undefined): GltaPerson | null {
  const name = link?.glta_player_name?.trim();
  return name ? { name, guid: link?.glta_player_ref ?? null } : null;
}

export const getMyGltaPerson = async (): Promise<GltaPerson | null> => personOfLink(await getMyGltaLink());

/** Only players of the tour see its players. */
export const hasGltaAccess = async (): Promise<boolean> => !!(await getMyGltaLink())?.glta_player_ref;

async function unlink(account: string): Promise<void> {
  await rpcOderRueckfall(
    "glta_verknuepfung_loesen",
    undefined,
    () => undefined,
    async () => {
      const nothing = { glta_player_ref: null, glta_player_name: null };
      const { error } = await backend.from("profiles").update(nothing).eq("id", account);
      if (error) throw error;
    },
  );
}

// The backend compares name and number with the federation's data and writes the link itself.
async function link(name: string, memberId: string): Promise<void> {
  if (!name || !memberId) throw new GltaLinkNichtBestaetigt();
  const { data, error } = await backend.rpc("glta_verknuepfen", { p_name: name, p_member_id: memberId });
  if (error) throw error;
  if (!data?.[0]?.profile_guid) throw new GltaLinkNichtBestaetigt();
}

/** Links the account to a GLTA player, or unlinks it when both fields are null. */
export async function setMyGltaLink(
  { glta_player_ref, glta_player_name }: GltaLink,
  { memberId = "" }: { memberId?: string } = {},
): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("not signed in");
  const isEnding = glta_player_ref === null && glta_player_name === null;
  try {
    await (isEnding ? unlink(account) : link(glta_player_name?.trim() ?? "", memberId.trim()));
  } catch (error) {
    // Without an answer the backend may have done it all the same.
    getMyGltaLink.verwerfen();
    throw error;
  }
  leereIdentitaetsCache();
  // The results and figures that other screens keep are another player's now.
  leereAlleMemos();
}

export type GltaLinkProblem = "noMatch" | "tooMany" | "expired";

const TOO_MANY_CODES = ["PT429", "54000", "P0429"];
const TOO_MANY_TEXT = /versuch|attempt|too many|rate.?limit/i;

/** Why linking was refused, where the person can do something about it. */
export function gltaLinkSonderfall(error: unknown): GltaLinkProblem | null {
  if (error instanceof GltaLinkNichtBestaetigt) return "noMatch";
  if (typeof error !== "object" || error === null) return null;
  const { code, status, message, hint, details } = error as Record<string, unknown>;
  const text = [message, hint, details].filter((part) => typeof part === "string").join(" ");
  if (status === 429 || TOO_MANY_CODES.includes(String(code))) return "tooMany";
  if ((code === "P0001" || code === "42501") && TOO_MANY_TEXT.test(text)) return "tooMany";
  return code === "42501" && /nicht nachgewiesen/i.test(text) ? "expired" : null;
}

/** The people of the app who are known to the tour. */
export const listLinkedProfiles = (): Promise<LinkedProfile[]> =>
  rpcOderRueckfall(
    "glta_verknuepfte_profile",
    undefined,
    (rows: LinkedProfile[] | null) => rows ?? [],
    async () => {
      const { data, error } = await backend
        .from("profiles")
        .select("id, display_name, avatar_url, glta_player_ref, glta_player_name")
        .not("glta_player_ref", "is", null)
        .limit(200);
      if (error) throw error;
      return data;
    },
  );
