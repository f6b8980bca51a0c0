/*
 * Runs an auth client against one live backend and checks the rules of signing in: codes, refresh
 * tokens, passwords, the Google page and the moment an account becomes visible. The backend starts
 * before the first test and is shared until the last, so accounts, codes and counted tries outlive
 * the test that made them. Tests that count tries or end sessions therefore use addresses of their
 * own. Where time matters, codes and tokens are aged by hand instead of waiting.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Backend, startBackend } from "../backend";
import { newClient, signIn } from "../testing";

let backend: Backend;
beforeAll(async () => {
  backend = await startBackend({ reviewer: { email: "Review@example.org", password: "1234567" } });
});
afterAll(() => backend.close());

test("a code works once, for its address, and not for long", async () => {
  const { auth } = newClient(backend);
  const email = "anna@example.org";
  const verify = (token: string | undefined) => auth.verifyOtp({ email, token: token ?? "", type: "email" });
  // The space and the capital are deliberate: the code must turn up under the plain spelling, so
  // both have to lead to the same address.
  expect((await auth.signInWithOtp({ email: " Anna@example.org" })).error).toBeNull();
  const code = backend.codes.get(email);
  expect(code).toMatch(/^\d{8}$/);
  expect((await auth.signInWithOtp({ email })).error?.code).toBe("over_email_send_rate_limit");
  // A wrong guess comes before the right one to show that a miss does not use up the code.
  expect((await verify("00000000")).error).toMatchObject({ name: "AuthApiError", code: "otp_expired" });
  expect((await verify(code)).data.session).not.toBeNull();
  expect((await verify(code)).error?.code).toBe("otp_expired");

  await auth.signInWithOtp({ email });
  backend.codes.expire(email);
  // The expired code must still be readable here. If it were undefined, verify would send an empty
  // token and get validation_failed instead of otp_expired.
  expect((await verify(backend.codes.get(email))).error?.code).toBe("otp_expired");
  const unknown = { email: "nobody@example.org", options: { shouldCreateUser: false } };
  expect((await auth.signInWithOtp(unknown)).error?.code).toBe("otp_disabled");
});

test("a lost answer to a refresh can be asked for again, but a token used by two ends the session", async () => {
  const { client } = await signIn(backend, "ben@example.org", "Ben");
  const first = (await client.auth.getSession()).data.session?.refresh_token ?? "";
  const refresh = async (refresh_token: string) => {
    const { data, error } = await newClient(backend).auth.refreshSession({ refresh_token });
    // Puts every used token an hour into the past, well beyond the ten seconds in which a repeat
    // is simply answered. Unused tokens hold null and stay null.
    await backend.db.exec("update auth.refresh_tokens set replaced_at = replaced_at - interval '1 hour'");
    return error?.code ?? data.session?.refresh_token ?? "";
  };
  // The answer to this call is treated as lost, so the first token is sent again. That marks the
  // lost token as used before the first one, and using it later ends the whole session, including
  // the third token, which was never used.
  const lost = await refresh(first);
  const second = await refresh(first);
  const third = await refresh(second);
  expect((await client.auth.getUser()).error).toBeNull();
  expect(await refresh(lost)).toBe("refresh_token_already_used");
  expect(await refresh(third)).toBe("refresh_token_not_found");
  expect((await client.auth.getUser()).error?.name).toBe("AuthSessionMissingError");
});

test("neither new codes nor patience with a password give more than thirty tries an hour", async () => {
  const { auth } = newClient(backend);
  const email = "target@example.org";
  const guess = (token: string) => auth.verifyOtp({ email, token, type: "email" });
  const askForCode = async () => {
    // Without this, asking again so soon could be refused for the sending limit, and the test
    // would not reach the limit on guesses.
    backend.codes.expire(email);
    expect((await auth.signInWithOtp({ email })).error).toBeNull();
  };
  for (let attempt = 0; attempt < 30; attempt++) {
    if (attempt % 10 === 0) await askForCode();
    await guess("00000000");
  }
  await askForCode();
  // Three codes have shared the thirty guesses, at attempts 0, 10 and 20. Now even the right code
  // is refused, so a fresh code does not reset the count.
  expect((await guess(backend.codes.get(email) ?? "")).error?.code).toBe("otp_expired");

  for (let attempt = 0; attempt < 30; attempt++) await auth.signInWithPassword({ email, password: "0" });
  expect((await auth.signInWithPassword({ email, password: "0" })).error?.status).toBe(429);
});

test("the name is kept in the account, and signing out ends the session", async () => {
  const { client } = await signIn(backend, "clara@example.org");
  const { data } = await client.auth.updateUser({ data: { display_name: "Clara" } });
  expect(data.user?.user_metadata).toEqual({ display_name: "Clara" });
  // Kept before signing out, because the client drops its session then. Passing the token makes
  // the server decide, and it refuses although the token itself has not expired.
  const token = (await client.auth.getSession()).data.session?.access_token;
  expect((await client.auth.signOut()).error).toBeNull();
  expect((await client.auth.getUser(token)).error?.name).toBe("AuthSessionMissingError");
});

test("only the reviewer has a password", async () => {
  const { auth } = newClient(backend);
  const signInWith = (email: string, password: string) => auth.signInWithPassword({ email, password });
  expect((await signInWith("review@example.org", "7654321")).error?.code).toBe("invalid_credentials");
  expect((await signInWith("anna@example.org", "1234567")).error?.code).toBe("invalid_credentials");
  expect((await signInWith("review@example.org", "1234567")).data.session).not.toBeNull();
});

test("Google's stand-in returns to the app with tokens or a reason, and to nobody else", async () => {
  const { auth } = newClient(backend);
  const redirectTo = "lobbit://auth-callback";
  const { data } = await auth.signInWithOAuth({
    provider: "google",
    options: { redirectTo, skipBrowserRedirect: true },
  });
  const page = data.url ?? "";
  const press = async (form: Record<string, string>) => {
    // The redirect is left unfollowed so that its location header can be read; fetch could not
    // open the app's own scheme anyway.
    const answer = await fetch(page, { method: "POST", body: new URLSearchParams(form), redirect: "manual" });
    return answer.headers.get("location") ?? "";
  };
  expect((await fetch(page)).headers.get("cross-origin-opener-policy")).toBe("same-origin");
  expect(await press({ cancel: "1" })).toMatch(
    /^lobbit:\/\/auth-callback\?error=access_denied&error_description=\S+$/,
  );
  const [address, fragment] = (await press({ email: "dora@example.org", name: "Dora" })).split("#");
  expect(address).toBe(redirectTo);
  const tokens = new URLSearchParams(fragment);
  const session = await auth.setSession({
    access_token: tokens.get("access_token") ?? "",
    refresh_token: tokens.get("refresh_token") ?? "",
  });
  expect(session.data.user?.user_metadata).toMatchObject({ full_name: "Dora" });
  // Swaps just the return address inside the page's link; the provider stays valid, so the 400 can
  // be put down to the address.
  const elsewhere = page.replace(encodeURIComponent(redirectTo), encodeURIComponent("https://example.org/"));
  expect((await fetch(elsewhere)).status).toBe(400);
});

test("nobody sees an account before its address is proven", async () => {
  const profiles = async (change: string) => {
    await backend.db.exec(change);
    const { rows } = await backend.db.query("select display_name from profiles where display_name = 'Nora'");
    return rows.length;
  };
  expect(
    await profiles(
      `insert into auth.users (email, raw_user_meta_data) values ('nora@example.org', '{"name": "Nora"}')`,
    ),
  ).toBe(0);
  // Plain SQL is all that runs here, so the database itself has to turn a confirmed account into a
  // profile. Confirming twice must still leave one row.
  const confirm = "update auth.users set email_confirmed_at = now() where email = 'nora@example.org'";
  expect(await profiles(confirm)).toBe(1);
  expect(await profiles(confirm)).toBe(1);
});
