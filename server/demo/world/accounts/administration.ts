/*
 * Builds rows for the tables behind the scenes: signs of life, push devices with their receipts,
 * wishes for federations, and the history of imports. The times count back from the world's day,
 * and a row's place in its list decides which one shows a failure or a different platform.
 */
import { DEMO_ACCOUNTS, type DemoName } from "../../accounts";
import { CLUBS } from "../clubs";
import { atClock, inDays } from "../days";

/**
 * A receipt names no account, only this token, so both lists have to take it from here to belong
 * together.
 */
const device = (name: DemoName): string => `ExponentPushToken[demo-${name}]`;

/** What administrators look after: devices, imports, and wishes for further federations. */
export function administrationTables() {
  const yesterday = inDays(-1);
  const owners = ["lena", "jakob", "nora"] as const;
  return {
    presence: (["lena", "jakob", "mira", "nora", "admin"] as const).map((name, index) => ({
      profile_id: DEMO_ACCOUNTS[name].id,
      last_beat: atClock(inDays(-1 - index), "21:12"),
      version: "1.0.0",
      platform: index === 2 ? "web" : "android",
    })),
    push_tokens: owners.map((name) => ({
      expo_token: device(name),
      profile_id: DEMO_ACCOUNTS[name].id,
      platform: "android",
    })),
    push_receipts: owners.map((name, index) => ({
      expo_token: device(name),
      sent_at: atClock(yesterday, "18:00"),
      status: index === 2 ? "fehler" : "ok",
      grund: index === 2 ? "DeviceNotRegistered" : null,
    })),
    verband_interesse: [
      { user_id: DEMO_ACCOUNTS.mira.id, verband: "dtb" },
      { user_id: DEMO_ACCOUNTS.carla.id, verband: "dtb" },
      { user_id: DEMO_ACCOUNTS.sophie.id, verband: "swiss" },
    ],
    waechter_laeufe: [{ zuletzt: atClock(yesterday, "23:45"), lauf: "nachts" }],
    // Imports run in the evening, so that the last one has ended whatever time it is.
    mm_importlaeufe: [0, 1, 2, 3].map((nights) => {
      // The run of three evenings ago broke off: no end, no duration, and only 11 teams. The run
      // for 0 has to stay yesterday's, because catchUpDemo takes the day after the latest start as
      // the day that the data stands at.
      const isBroken = nights === 2;
      return {
        gestartet: atClock(inDays(-1 - nights), "23:30"),
        beendet: isBroken ? null : atClock(inDays(-1 - nights), "23:40"),
        dry: nights === 3,
        vereine: CLUBS.length,
        mannschaften: isBroken ? 11 : 100,
        dauer_s: isBroken ? null : 590,
        leer: nights,
        fehler: isBroken ? "Verbindung abgebrochen" : null,
      };
    }),
  };
}
