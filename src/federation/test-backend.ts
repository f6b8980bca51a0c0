import { vi } from "vitest";
import { startBackend } from "../../server/backend";

/** A backend of the test's own with one account signed in. Import what reads from it afterwards. */
export async function startSignedIn(email = "anna@example.org") {
  const server = await startBackend();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { backend } = await import("@/backend/client");
  // A failed read is repeated for seconds; here it simply fails.
  // biome-ignore lint/complexity/useLiteralKeys: the client keeps this setting to itself.
  backend["rest"].retry = false;
  await backend.auth.signInWithOtp({ email });
  const token = server.codes.get(email) ?? "";
  const { data } = await backend.auth.verifyOtp({ email, token, type: "email" });

  const insert = async (table: string, ...rows: Record<string, unknown>[]): Promise<void> => {
    const columns = [...new Set(rows.flatMap(Object.keys))].join();
    const values = `select ${columns} from jsonb_populate_recordset(null::${table}, $1)`;
    await server.db.query(`insert into ${table} (${columns}) ${values}`, [rows]);
  };
  return { server, backend, account: data.user!.id, insert };
}
