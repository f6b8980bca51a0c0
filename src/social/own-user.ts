import { backend } from "@/backend/client";
import { isConnectionFailure } from "@/backend/failure-text";

/** The signed-in user as the backend confirms it, or null. */
export async function confirmedUser(): Promise<string | null> {
  const { data } = await backend.auth.getUser();
  return data.user?.id ?? null;
}

/** Fails when nobody is signed in, or when the backend cannot be asked. */
export async function requireUser(): Promise<string> {
  const { data, error } = await backend.auth.getUser();
  if (data.user) return data.user.id;
  throw isConnectionFailure(error) ? error : new Error("auth_required");
}
