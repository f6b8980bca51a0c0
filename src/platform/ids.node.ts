/*
 * Makes random version 4 UUIDs with Node's own crypto module.
 */
import { randomUUID } from "node:crypto";

export const newId = (): string => randomUUID();
