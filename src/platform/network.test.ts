/*
 * Checks which reports of the phone's network reach the app's listeners. A fake of the network
 * library holds the current state and passes signals on, while the real module is loaded afresh
 * for each case. Each case first asks for the network, then sends states and compares what was
 * heard.
 */
import { beforeEach, expect, test, vi } from "vitest";

/**
 * Hoisted because the mock factories below are moved above ordinary declarations and need it.
 */
const phone = vi.hoisted(() => ({ state: {}, signal: (_state: object) => {} }));
vi.mock("react-native", () => ({ Platform: { OS: "android" } }));
vi.mock("expo-network", () => ({
  getNetworkStateAsync: async () => phone.state,
  addNetworkStateListener: (listener: (state: object) => void) => {
    // Each new listener is chained behind the earlier ones, so one signal reaches them all.
    const before = phone.signal;
    phone.signal = (state) => {
      before(state);
      listener(state);
    };
    return { remove: () => undefined };
  },
}));

const on = (type: string) => ({ type, isConnected: true, isInternetReachable: true });
const none = { type: "NONE", isConnected: false, isInternetReachable: false };
const wifi = on("WIFI");

/**
 * The state is set before the signal, so asking and listening agree.
 */
const change = (state: object) => {
  phone.state = state;
  phone.signal(state);
};

beforeEach(() => {
  // The module keeps what it last knew in variables; a fresh copy and an empty signal keep cases
  // apart.
  vi.resetModules();
  phone.signal = () => {};
});

/** An app that starts with this network, and whose first request has asked for it. */
async function start(state: object) {
  phone.state = state;
  // Not its twin for Node.
  const network = await vi.importActual<typeof import("./network")>("./network.ts");
  // This sets the starting connection, so a first signal that repeats it is no news.
  await network.networkOnline();
  const heard: boolean[] = [];
  network.onNetworkChange((online) => heard.push(online));
  return { ...network, heard };
}

test.each([
  ["another strength of the signal", wifi, [wifi, wifi], []],
  ["a connection lost and found", wifi, [none, none, wifi, wifi], [false, true]],
  ["a network without the internet", wifi, [{ ...wifi, isInternetReachable: false }, wifi], [false, true]],
  ["another kind of network", wifi, [on("CELLULAR"), on("CELLULAR"), wifi], [true, true]],
  ["the first connection after a start without one", none, [wifi, wifi], [true]],
])("of %s is told what is news", async (_what, first, states, news) => {
  const { heard } = await start(first);
  for (const state of states) change(state);
  expect(heard).toEqual(news);
});

test("who comes later hears only what is new since, and who found no connection by asking hears of the next", async () => {
  const { onNetworkChange, networkOnline, heard } = await start(wifi);
  change(none);
  change(wifi);
  const later: boolean[] = [];
  const stop = onNetworkChange((online) => later.push(online));
  change(wifi);
  expect(later).toEqual([]);

  // No signal goes out here: only asking reveals the gap, and that makes the same wifi news again
  // on the next line.
  phone.state = none;
  expect(await networkOnline()).toBe(false);
  change(wifi);
  stop();
  change(none);
  expect([heard, later]).toEqual([[false, true, true, false], [true]]);
});
