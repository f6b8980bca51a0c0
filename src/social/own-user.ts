import { backend } from "@/backend/client";

/** The signed-in user as the backend confirms it, or null. */
export async function confirmedUser(): Promise<string | null> {
  const { data } = await backend.auth.getUser();
  return data.user?.id ?? null;
}

export async function requireUser(): Promise<string> {
  const user = await confirmedUser();
  if (!user) throw new Error("auth_required");
  return user;
}
