/*
 * Answers the auth requests of the app: it proves who somebody is by code, password, refresh token
 * or the Google page, and hands out a short-lived signed access token with a refresh token. The
 * ways to sign in meet in startSession, which adds a session row, and sessionOf, which issues the
 * pair of tokens; a refresh goes straight to sessionOf with the session it already has. Deleting a
 * session row is what ends a session, since both refreshing and reading the user join on it.
 * Failures are thrown as Refusal rather than returned.
 */
import { createHash, randomBytes, scryptSync, timingSafeEqual } from "node:crypto";
import type { PGlite } from "@electric-sql/pglite";
import { type Call, headerText, json, MAX_BYTES, Refusal, type Reply } from "../http";
import { restError } from "../rest/errors";
import { ANONYMOUS, type Caller } from "./caller";
import { normalEmail, type OneTimeCodes } from "./codes";
import { type Choice, googlePage } from "./google-page";
import type { Tokens } from "./tokens";
import { Tries } from "./tries";

/**
 * Used for both the exp claim and expires_in, so client and server agree on the end. callerOf goes
 * by the token alone, without asking the database for the session.
 */
const ACCESS_SECONDS = 3600;
// Two pages of a browser may use the same token at once.
const REPEAT_MS = 10_000;

interface UserRow {
  id: string;
  email: string | null;
  /**
   * A salt and a scrypt hash as hashPassword writes them, or null for an account that cannot use a
   * password.
   */
  encrypted_password: string | null;
  raw_user_meta_data: Record<string, unknown>;
  raw_app_meta_data: Record<string, unknown>;
  email_confirmed_at: Date | null;
  created_at: Date;
  updated_at: Date;
  last_sign_in_at: Date | null;
}

type Metadata = Record<string, unknown>;

/**
 * Builds the refusal without throwing it, so callers write throw themselves and TypeScript sees
 * that the path ends there.
 */
const authError = (status: number, code: string, message: string): Refusal =>
  new Refusal(status, { code: status, error_code: code, msg: message });

/**
 * A plain hash without salt is enough for 24 random bytes, and it has to give the same result each
 * time because refresh looks tokens up by it.
 */
const hashToken = (token: string): string => createHash("sha256").update(token).digest("hex");

/**
 * Gives 32 hex digits of salt, a colon and 64 hex digits of hash. isPassword splits on that colon
 * and must use the same key length of 32 bytes.
 */
function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString("hex")}:${scryptSync(password, salt, 32).toString("hex")}`;
}

/**
 * With nothing stored, salt and hash become empty, yet scrypt still runs and so takes its usual
 * time. The lengths, 0 and 32, then differ and the answer is false. That check must come first, as
 * timingSafeEqual throws on buffers of unequal length.
 */
function isPassword(password: string, stored: string | null): boolean {
  const [salt = "", hash = ""] = (stored ?? "").split(":");
  const given = scryptSync(password, Buffer.from(salt, "hex"), 32);
  const right = Buffer.from(hash, "hex");
  return right.length === given.length && timingSafeEqual(right, given);
}

/** Accounts, sessions and every way to sign in. */
export class AuthService {
  private readonly passwordTries = new Tries();

  constructor(
    private readonly db: PGlite,
    private readonly tokens: Tokens,
    private readonly codes: OneTimeCodes,
    private readonly log: (line: string) => void,
  ) {}

  /** Who a request to another service comes from. A key that is no token counts as signed out. */
  callerOf(call: Call): Caller {
    const token = bearer(call);
    // Something not made of three parts joined by dots is taken as a plain key. Whatever looks
    // like a signed token must pass the checks below, and a bad one is refused instead of being
    // treated as signed out.
    if (!token || !/^[\w-]+\.[\w-]+\.[\w-]+$/.test(token)) return ANONYMOUS;
    const claims = this.tokens.read(token);
    if (!claims) throw restError(401, "PGRST301", "No suitable key or wrong key type");
    if (Number(claims.exp) * 1000 < Date.now()) throw restError(401, "PGRST303", "JWT expired");
    return callerFrom(claims);
  }

  async answer(call: Call): Promise<Reply> {
    const route = `${call.method} ${call.path}`;
    switch (route) {
      case "POST otp":
        return this.sendCode(await readJson(call));
      case "POST verify":
        return this.verifyCode(await readJson(call));
      case "POST token":
        return this.exchange(call.query.get("grant_type"), await readJson(call));
      case "GET user":
        return json(200, userOf(await this.signedIn(call)));
      case "PUT user":
        // The arguments are awaited from left to right, so a caller without a session is refused
        // before the body is read.
        return this.updateUser(await this.signedIn(call), await readJson(call));
      case "POST logout":
        return this.signOut(call);
      case "GET authorize":
        return this.showGooglePage(call);
      case "POST authorize":
        return this.leaveGooglePage(call);
      case "GET health":
        return json(200, { name: "auth" });
      default:
        throw authError(404, "not_found", "Not found");
    }
  }

  private async sendCode(body: Metadata): Promise<Reply> {
    const email = emailIn(body);
    // The value must be exactly false; a request that leaves create_user out may lead to a new
    // account.
    if (body.create_user === false && !(await this.findUser(email))) {
      throw authError(422, "otp_disabled", "Signups not allowed for otp");
    }
    // The data sent along is handed over with the code and comes back from redeem, so the account
    // is not created until the address is proven.
    const code = this.codes.issue(email, objectIn(body, "data"));
    if (!code) {
      throw authError(429, "over_email_send_rate_limit", "For security purposes, wait before asking again");
    }
    this.log(`Sign-in code for ${email}: ${code}`);
    return json(200, {});
  }

  private async verifyCode(body: Metadata): Promise<Reply> {
    const email = emailIn(body);
    // Null stands for every failure: wrong, used or expired code, or another type, for which
    // redeem is not even called. A code asked for without data yields an empty object, which still
    // counts as success.
    const metadata = body.type === "email" ? this.codes.redeem(email, textIn(body, "token")) : null;
    if (!metadata) throw authError(403, "otp_expired", "Token has expired or is invalid");
    const user = (await this.findUser(email)) ?? (await this.createUser(email, metadata, "email"));
    return json(200, await this.startSession(user));
  }

  private async exchange(grant: string | null, body: Metadata): Promise<Reply> {
    if (grant === "refresh_token") return json(200, await this.refresh(textIn(body, "refresh_token")));
    if (grant !== "password") throw authError(400, "validation_failed", "unsupported_grant_type");
    const email = emailIn(body);
    // Counted before the account is looked up, so unknown addresses and correct passwords use up
    // tries as well. The address is already normalised, so changing its capitals does not open a
    // new count.
    if (!this.passwordTries.take(email)) {
      throw authError(429, "over_request_rate_limit", "Request rate limit reached");
    }
    const user = await this.findUser(email);
    // A wrong address takes as long as a wrong password.
    if (!isPassword(textIn(body, "password"), user?.encrypted_password ?? null) || !user) {
      throw authError(400, "invalid_credentials", "Invalid login credentials");
    }
    return json(200, await this.startSession(user));
  }

  /**
   * Trades a refresh token for a new pair in the same session. replaced_at decides: null means
   * unused; up to ten seconds old means a repeat, which is answered again; older but still the
   * latest in its session means the answer was probably lost; older and not the latest means a
   * token that was already succeeded, so the session is deleted.
   */
  private async refresh(token: string): Promise<Metadata> {
    const hash = hashToken(token);
    const { rows } = await this.db.query<
      UserRow & { session_id: string; replaced_at: Date | null; is_latest: boolean }
    >(
      `select u.*, t.session_id, t.replaced_at, t.replaced_at = (
          select max(replaced_at) from auth.refresh_tokens where session_id = t.session_id) as is_latest
        from auth.refresh_tokens t
        join auth.sessions s on s.id = t.session_id join auth.users u on u.id = s.user_id where t.token_hash = $1`,
      [hash],
    );
    const [found] = rows;
    if (!found)
      throw authError(400, "refresh_token_not_found", "Invalid Refresh Token: Refresh Token Not Found");
    // Replaced 4 seconds ago gives false, 11 seconds ago gives true. An unused token is never old.
    const isOld = found.replaced_at !== null && Date.now() - found.replaced_at.getTime() > REPEAT_MS;
    if (isOld && !found.is_latest) {
      await this.db.query("delete from auth.sessions where id = $1", [found.session_id]);
      throw authError(400, "refresh_token_already_used", "Invalid Refresh Token: Already Used");
    }
    // A phone that lost the answer asks again with the same token, maybe days later. The token it never got counts as
    // used before this one, so that it gives itself away if somebody else has it.
    if (isOld) {
      // Say A was replaced by B at 10:00, B got lost, and A comes again at 12:00. B is now marked
      // 10:00 and A 12:00, so B is no longer the latest and using it ends the session. This has to
      // run before sessionOf adds the new token, which would otherwise be marked as used too.
      await this.db.query(
        "update auth.refresh_tokens set replaced_at = $2 where session_id = $1 and replaced_at is null",
        [found.session_id, found.replaced_at],
      );
    }
    // A repeat within the ten seconds leaves the time alone, so the window counts from the first
    // use and cannot be stretched by asking again.
    if (isOld || !found.replaced_at) {
      await this.db.query("update auth.refresh_tokens set replaced_at = now() where token_hash = $1", [hash]);
    }
    return this.sessionOf(found, found.session_id);
  }

  private async updateUser(user: UserRow, body: Metadata): Promise<Reply> {
    if (body.email || body.password || body.phone) {
      throw authError(422, "validation_failed", "Only the user's metadata can be changed");
    }
    // The merge works on top-level keys: new ones are added, existing ones replaced, and a key
    // sent as null is removed by the stripping. Access tokens already issued keep the old metadata
    // until the next refresh.
    const { rows } = await this.db.query<UserRow>(
      `update auth.users set raw_user_meta_data = jsonb_strip_nulls(raw_user_meta_data || $2::jsonb), updated_at = now()
        where id = $1 returning *`,
      [user.id, objectIn(body, "data")],
    );
    return json(200, userOf(rows[0] ?? user));
  }

  private async signOut(call: Call): Promise<Reply> {
    // Uses callerIn and not signedIn, so signing out of a session that is already gone still
    // succeeds with 204.
    const { id, sessionId } = this.callerIn(call);
    const scope = call.query.get("scope");
    // With local just this session goes, with others all but this one; any other scope, or none,
    // ends all sessions of the user.
    await this.db.query(
      `delete from auth.sessions where user_id = $1 and case $3 when 'local' then id = $2 when 'others' then id <> $2
        else true end`,
      [id, sessionId, scope ?? "global"],
    );
    return { status: 204 };
  }

  private async showGooglePage(call: Call): Promise<Reply> {
    // Called for its checks alone: a bad provider or return address is refused before the page is
    // shown.
    redirectTarget(call);
    const { rows } = await this.db.query<Choice>(
      `select email, coalesce(raw_user_meta_data ->> 'full_name', raw_user_meta_data ->> 'display_name', email) as name
        from auth.users where raw_app_meta_data ->> 'demo' = 'true' order by created_at, email limit 10`,
    );
    return { status: 200, headers: { "content-type": "text/html; charset=utf-8" }, body: googlePage(rows) };
  }

  private async leaveGooglePage(call: Call): Promise<Reply> {
    const target = redirectTarget(call);
    const form = new URLSearchParams((await call.body(MAX_BYTES.form)).toString("utf8"));
    // Status 303 makes the browser fetch the new address with GET instead of posting the form
    // again.
    const location = (address: string): Reply => ({ status: 303, headers: { location: address } });
    if (form.has("cancel")) {
      const error = new URLSearchParams({
        error: "access_denied",
        error_description: "The sign-in was cancelled",
      });
      // The target may carry a query of its own: it gets "?error=..." when it has none and
      // "&error=..." when it does.
      return location(`${target}${target.includes("?") ? "&" : "?"}${error}`);
    }
    const email = emailIn({ email: form.get("email") });
    const name = form.get("name")?.trim() ?? "";
    // The name from the form is used for a new account only; an existing one keeps its metadata.
    const user =
      (await this.findUser(email)) ?? (await this.createUser(email, { full_name: name, name }, "google"));
    // The user is left out because String would turn the object into "[object Object]". The
    // remaining values are strings and numbers and survive the conversion.
    const { user: _, ...session } = await this.startSession(user);
    const fragment = new URLSearchParams(Object.entries(session).map(([key, value]) => [key, String(value)]));
    return location(`${target}#${fragment}`);
  }

  /**
   * Stricter than callerOf: a missing token is refused with 401 and an unusable or expired one
   * with 403, so nobody passes as anonymous.
   */
  private callerIn(call: Call): Caller {
    const claims = this.tokens.read(bearer(call));
    if (!bearer(call))
      throw authError(401, "no_authorization", "This endpoint requires a valid Bearer token");
    if (!claims?.sub) throw authError(403, "bad_jwt", "invalid JWT: unable to parse or verify signature");
    if (Number(claims.exp) * 1000 < Date.now())
      throw authError(403, "bad_jwt", "invalid JWT: token is expired");
    return callerFrom(claims);
  }

  private async signedIn(call: Call): Promise<UserRow> {
    const { id, sessionId } = this.callerIn(call);
    // The join on the session is what makes signing out take effect at once, even while the access
    // token is still within its hour.
    const { rows } = await this.db.query<UserRow>(
      "select u.* from auth.users u join auth.sessions s on s.user_id = u.id where u.id = $1 and s.id = $2",
      [id, sessionId],
    );
    if (rows[0]) return rows[0];
    throw authError(403, "session_not_found", "Session from session_id claim in JWT does not exist");
  }

  private async findUser(email: string): Promise<UserRow | null> {
    // Compares exactly, so callers must pass an address that has gone through normalEmail.
    const { rows } = await this.db.query<UserRow>("select * from auth.users where email = $1", [email]);
    return rows[0] ?? null;
  }

  /**
   * Marks the address as confirmed straight away, so call it only once the address counts as
   * proven. If two requests create the same account at once, the second runs into the conflict;
   * setting the email to itself changes nothing but makes the statement return the existing row,
   * which "do nothing" would not.
   */
  private async createUser(email: string, metadata: Metadata, provider: string): Promise<UserRow> {
    const { rows } = await this.db.query<UserRow>(
      `insert into auth.users (email, email_confirmed_at, raw_user_meta_data, raw_app_meta_data)
        values ($1, now(), $2, $3)
        on conflict (email) do update set email = excluded.email returning *`,
      [email, metadata, { provider, providers: [provider] }],
    );
    return rows[0] as UserRow;
  }

  /** Lets an account sign in with a password too; there is no way to ask for that from outside. */
  async setPassword(address: string, password: string): Promise<void> {
    const email = normalEmail(address);
    // Creates the account if there is none, so this can run against an empty database; on an
    // existing account it replaces the password and leaves the metadata alone.
    const user = (await this.findUser(email)) ?? (await this.createUser(email, {}, "email"));
    await this.db.query("update auth.users set encrypted_password = $2 where id = $1", [
      user.id,
      hashPassword(password),
    ]);
  }

  /**
   * Adds a new session each time, so one account can be signed in on several devices. The updated
   * row is passed on so that the answer shows the new last_sign_in_at.
   */
  private async startSession(user: Pick<UserRow, "id">): Promise<Metadata> {
    const signedIn = await this.db.query<UserRow>(
      "update auth.users set last_sign_in_at = now() where id = $1 returning *",
      [user.id],
    );
    const session = await this.db.query<{ id: string }>(
      "insert into auth.sessions (user_id) values ($1) returning id",
      [user.id],
    );
    return this.sessionOf(signedIn.rows[0] as UserRow, session.rows[0]?.id ?? "");
  }

  /**
   * Stores just the hash of the refresh token; the token itself exists nowhere but in the returned
   * answer. That is why refresh must issue a new one for a repeat and cannot send the earlier one
   * again.
   */
  private async sessionOf(user: UserRow, sessionId: string): Promise<Metadata> {
    const refreshToken = randomBytes(24).toString("base64url");
    await this.db.query("insert into auth.refresh_tokens (token_hash, session_id) values ($1, $2)", [
      hashToken(refreshToken),
      sessionId,
    ]);
    // Token times are in whole seconds while Date.now counts milliseconds; the expiry checks
    // multiply exp by 1000 to match.
    const now = Math.floor(Date.now() / 1000);
    const expiresAt = now + ACCESS_SECONDS;
    const { id, email, app_metadata, user_metadata } = userOf(user);
    const claims = {
      sub: id,
      aud: "authenticated",
      role: "authenticated",
      email,
      app_metadata,
      user_metadata,
    };
    return {
      access_token: this.tokens.sign({ ...claims, session_id: sessionId, iat: now, exp: expiresAt }),
      token_type: "bearer",
      expires_in: ACCESS_SECONDS,
      expires_at: expiresAt,
      refresh_token: refreshToken,
      user: userOf(user),
    };
  }
}

const bearer = (call: Call): string => headerText(call.headers, "authorization").replace(/^Bearer\s+/i, "");

/**
 * Any role other than service_role becomes authenticated. Claims that are not strings give null,
 * so later code need not check their type.
 */
const callerFrom = (claims: Metadata): Caller => ({
  role: claims.role === "service_role" ? "service_role" : "authenticated",
  id: typeof claims.sub === "string" ? claims.sub : null,
  sessionId: typeof claims.session_id === "string" ? claims.session_id : null,
  claims,
});

/**
 * The one place that turns a row into what clients see, and also the source of the metadata in the
 * access token. Fields are picked by name so that encrypted_password stays behind.
 */
const userOf = (user: UserRow) => ({
  id: user.id,
  aud: "authenticated",
  role: "authenticated",
  email: user.email,
  email_confirmed_at: user.email_confirmed_at,
  last_sign_in_at: user.last_sign_in_at,
  app_metadata: user.raw_app_meta_data,
  user_metadata: user.raw_user_meta_data,
  identities: [],
  created_at: user.created_at,
  updated_at: user.updated_at,
  is_anonymous: false,
});

/**
 * An empty body counts as an empty object, so the missing field is reported later by textIn.
 * Arrays, null and bare values parse as JSON but end in the same bad_json as broken text.
 */
async function readJson(call: Call): Promise<Metadata> {
  try {
    const value: unknown = JSON.parse((await call.body(MAX_BYTES.form)).toString("utf8") || "{}");
    if (typeof value === "object" && value !== null && !Array.isArray(value)) return value as Metadata;
  } catch (error) {
    // A refusal raised while reading the body keeps its own status instead of being reported as
    // bad JSON.
    if (error instanceof Refusal) throw error;
  }
  throw authError(400, "bad_json", "Could not parse request body as JSON");
}

/**
 * Treats an empty string like a missing field, so callers can rely on getting some text.
 */
function textIn(body: Metadata, key: string): string {
  const value = body[key];
  if (typeof value !== "string" || !value) throw authError(400, "validation_failed", `${key} is missing`);
  return value;
}

function emailIn(body: Metadata): string {
  const email = normalEmail(textIn(body, "email"));
  if (email.length <= 254 && /^[^\s@\p{Cc}]+@[^\s@\p{Cc}]+\.[^\s@\p{Cc}]+$/u.test(email)) return email;
  throw authError(400, "email_address_invalid", "Unable to validate email address: invalid format");
}

/**
 * Lenient where textIn is strict: anything but a plain object counts as no data.
 */
const objectIn = (body: Metadata, key: string): Metadata => {
  const value = body[key];
  return typeof value === "object" && value !== null && !Array.isArray(value) ? (value as Metadata) : {};
};

/** Tokens go back to the app only: its own scheme, or a page on this computer. */
function redirectTarget(call: Call): string {
  const given = call.query.get("redirect_to") || `${call.origin}/auth-callback`;
  const url = URL.canParse(given) ? new URL(given) : null;
  // Both patterns are anchored, so a host such as localhost.example.org does not match.
  const isOwnPage =
    /^https?:$/.test(url?.protocol ?? "") && /^(localhost|127\.0\.0\.1|\[::1\])$/.test(url?.hostname ?? "");
  if (call.query.get("provider") !== "google")
    throw authError(400, "validation_failed", "Unsupported provider");
  if (!url || !(isOwnPage || url.protocol === "lobbit:")) {
    throw authError(400, "validation_failed", "This redirect address is not allowed");
  }
  // Drops a fragment that came with the address, since leaveGooglePage appends the tokens after a
  // "#" of its own.
  url.hash = "";
  return url.href;
}
