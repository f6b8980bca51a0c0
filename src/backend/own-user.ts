import { eigeneKontoId } from "./account";

/** Fails when nobody is signed in. Whether the session still counts, the backend decides with what is asked next. */
export async function requireUser(): Promise<string> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("auth_required");
  return account;
}
