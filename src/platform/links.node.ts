/*
 * Stands in for the system's links: nothing is opened or found at launch, and received links go
 * straight to the subscribers.
 */
import { Listeners } from "@/common/listeners";

const links = new Listeners<string>();

/** Tests open the app by a link. */
export const receiveLink = (url: string): void => links.tell(url);

export const openLink = async (_address: string): Promise<boolean> => false;
export const openSystemSettings = async (): Promise<void> => undefined;
export const launchLink = async (): Promise<string | null> => null;
export const onLink = links.subscribe;
