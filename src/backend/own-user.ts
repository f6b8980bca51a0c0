import { backend } from "./client";
import { isConnectionFailure } from "./failure-text";

/** Fails when nobody is signed in, or when the backend cannot be asked. */
export async function requireUser(): Promise<string> {
  const { data, error } = await backend.auth.getUser();
  if (data.user) return data.user.id;
  throw isConnectionFailure(error) ? error : new Error("auth_required");
}
