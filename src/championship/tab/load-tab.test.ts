import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { type Backend, startBackend } from "../../../server/backend";

let server: Backend;

async function signIn(name: string) {
  const { backend } = await import("@/backend/client");
  const email = `${name}@lobbit.example`;
  await backend.auth.signInWithOtp({ email });
  const token = server.codes.get(email) ?? "";
  await backend.auth.verifyOtp({ email, token, type: "email" });
}

/** What the tab does: the cards first, then what the played boards say. */
async function openTab() {
  const [{ loadTab }, { tabView }, { loadStrengths }] = await Promise.all([
    import("./load-tab"),
    import("./tab-view"),
    import("./card-strengths"),
  ]);
  const data = await loadTab();
  const view = tabView(data, null);
  const strengths = await loadStrengths(view.cards, data.meetings ?? [], data.profile?.nu ?? null);
  return { data, view, strengths };
}

beforeAll(async () => {
  server = await startBackend({ demo: true });
  vi.stubEnv("LOBBIT_BACKEND_URL", server.url);
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await server.close();
});

test("a card's chance is the one that the league page gives", async () => {
  await signIn("lena");
  const { view, strengths } = await openTab();
  const { gruppenChancen, gruppenDaten } = await import("../league/strength/group-chances");
  const card = view.cards.find(({ naechste, team }) => naechste && team.auf_liste)!;
  const group = gruppenChancen(await gruppenDaten(card.team.group_id!), card.team);

  const { chance, einsaetze } = strengths.get(card.team.team_id)!;
  expect(chance).toBeGreaterThan(0);
  expect(chance).toBe(group.jeBegegnung.get(card.naechste!.meeting_id));
  expect(einsaetze).toBeGreaterThan(0);
});

test("a club with many teams asks no more often than one with two", async () => {
  // A sports officer.
  await signIn("review");
  const requests = vi.spyOn(globalThis, "fetch");
  const { view } = await openTab();
  expect(view.cards.length).toBeGreaterThan(3);
  expect(requests.mock.calls.length).toBeLessThan(12);
});
