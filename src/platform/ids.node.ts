import { randomUUID, randomBytes as secureBytes } from "node:crypto";

export const newId = (): string => randomUUID();

export const randomBytes = (count: number): Uint8Array => new Uint8Array(secureBytes(count));
