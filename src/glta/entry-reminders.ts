import { inTurn } from "@/common/in-turn";
import type { GltaTournamentRow } from "@/federation/types";
import { loadLang } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { keyValue } from "@/platform/key-value";
import {
  askPushPermission,
  cancelNotification,
  createChannels,
  type PushChannel,
  postNotification,
} from "@/platform/notifications";
import { erinnerungMoeglich, meldebeginn, zeitpunkte } from "./entry-window";

// Reminders that the device itself gives before a tournament takes entries. The store knows which are scheduled.

const KEY = "glta_melde_erinnerungen";
const CHANNEL: PushChannel = {
  id: "glta-meldebeginn",
  name: "Meldebeginn",
  importance: "high",
  vibration: [0, 250, 250, 250],
};

type Opening = Pick<GltaTournamentRow, "entry_opens">;

interface Scheduled {
  ids: string[];
  /** The opening that they were scheduled for. */
  um: number | null;
}

type GltaEntryReminders = Record<string, Scheduled | undefined>;

function lies(raw: string | null): GltaEntryReminders {
  try {
    const stored: unknown = JSON.parse(raw ?? "{}");
    if (!stored || typeof stored !== "object" || Array.isArray(stored)) return {};
    // Earlier versions kept the ids alone.
    const current = ([guid, entry]: [string, Scheduled | string[]]) => [
      guid,
      Array.isArray(entry) ? { ids: entry, um: null } : entry,
    ];
    return Object.fromEntries(Object.entries(stored).map(current));
  } catch {
    return {};
  }
}

/** Fails when the store cannot be read: writing after that would lose the other tournaments' reminders. */
const lade = async (): Promise<GltaEntryReminders> => lies(await keyValue.get(KEY));
const save = (reminders: GltaEntryReminders) => keyValue.set(KEY, JSON.stringify(reminders));

async function cancel(ids: readonly string[] = []): Promise<void> {
  for (const id of ids) await cancelNotification(id).catch(() => undefined);
}

async function plane(guid: string, title: string, tournament: Opening, now: number): Promise<boolean> {
  const um = meldebeginn(tournament);
  if (um === null || !erinnerungMoeglich(tournament, now) || !(await askPushPermission())) return false;
  await createChannels([CHANNEL]);
  const lang = await loadLang();
  const reminders = await lade();
  const ids: string[] = [];
  try {
    for (const time of zeitpunkte(um).filter((moment) => moment > now)) {
      const minutes = Math.round((um - time) / 60_000);
      const body =
        minutes >= 60
          ? translate(lang, "notif.entryOpensHours", { n: Math.round(minutes / 60) })
          : translate(lang, "notif.entryOpensMinutes", { n: minutes });
      const message = { title, body, data: { kind: "glta_entry_opens", guid } };
      ids.push(await postNotification(message, new Date(time), CHANNEL.id));
    }
    await save({ ...reminders, [guid]: { ids, um } });
  } catch {
    await cancel(ids);
    return false;
  }
  await cancel(reminders[guid]?.ids);
  return true;
}

async function remove(guid: string): Promise<void> {
  const { [guid]: own, ...others } = await lade();
  await save(others);
  await cancel(own?.ids);
}

/** Schedules a tournament's reminders in place of earlier ones; false when there will be none. */
export const erinnere = (guid: string, title: string, tournament: Opening, now = Date.now()) =>
  inTurn(KEY, () => plane(guid, title, tournament, now)).catch(() => false);

/** Fails when the reminders stay. */
export const vergiss = (guid: string): Promise<void> => inTurn(KEY, () => remove(guid));

/** Whether a tournament has reminders. They follow an opening that was moved. */
export const sichereAktuell = (guid: string, title: string, tournament: Opening): Promise<boolean> =>
  inTurn(KEY, async () => {
    const scheduled = (await lade())[guid];
    if (!scheduled?.ids?.length) return false;
    const um = meldebeginn(tournament);
    if (um === null || um === scheduled.um) return true;
    if (await plane(guid, title, tournament, Date.now())) return true;
    await remove(guid);
    return false;
  }).catch(() => false);
