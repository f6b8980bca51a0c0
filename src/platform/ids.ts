import { randomUUID } from "expo-crypto";

/** A fresh random id (UUID, version 4). */
export const newId = (): string => randomUUID();
