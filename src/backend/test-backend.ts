import { vi } from "vitest";
import { startBackend } from "../../server/backend";
import { DEMO_ACCOUNTS, type DemoName } from "../../server/demo/accounts";

/** A backend of the test's own with one account signed in. Import what reads from it afterwards. */
export async function startSignedIn(email = "anna@example.org") {
  const server = await startBackend();
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { backend } = await import("./client");
  // A failed read is repeated for seconds; here it simply fails.
  backend.retry = false;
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

/** The demo world, in which any of its people can sign in. */
export async function startDemo() {
  const server = await startBackend({ demo: true });
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
  const { backend } = await import("./client");
  const { leereAlleMemos } = await import("./memo");
  backend.retry = false;

  const signIn = async (name: DemoName): Promise<void> => {
    const { email } = DEMO_ACCOUNTS[name];
    await backend.auth.signInWithOtp({ email });
    await backend.auth.verifyOtp({ email, token: server.codes.get(email) ?? "", type: "email" });
    leereAlleMemos();
  };
  return { server, signIn };
}
