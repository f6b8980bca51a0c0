/*
 * Simulates the network with one flag. Setting it tells the listeners every time, even when the
 * value is the same.
 */
import { Listeners } from "@/common/listeners";

let online = true;
const changes = new Listeners<boolean>();

export const wasOnline = (): boolean => online;
export const networkOnline = async (): Promise<boolean> => online;
export const onNetworkChange = changes.subscribe;

export function setNetworkOnline(value: boolean): void {
  online = value;
  changes.tell(value);
}
