/*
 * Acts as a device that never tells its address.
 */
import type { Address } from "./location";

export const coarseAddress = async (): Promise<Address | null> => null;
