export type EngineErrorCode =
  | "INVALID_CONFIG"
  | "MATCH_ALREADY_STARTED"
  | "MATCH_NOT_STARTED"
  | "MATCH_FINISHED"
  | "FAULT_ALREADY"
  | "ROLE_MISMATCH"
  | "DOUBLE_FAULT_WITHOUT_FAULT"
  | "SERVE_NUMBER_MISMATCH"
  | "SUBTYPE_REQUIRED"
  | "MODE_MISMATCH"
  | "TIME_MODE_OFF"
  | "NOT_IN_GAME"
  | "DUPLICATE_SEQ"
  | "UNDO_NOTHING_TO_UNDO"
  | "UNDO_TARGET_IS_UNDO"
  | "UNDO_TARGET_NOT_LATEST";

/** A refused event, log or set of rules. The message is for logs, no screen shows it. */
export class EngineError extends Error {
  override readonly name = "EngineError";
  readonly code: EngineErrorCode;

  constructor(code: EngineErrorCode, detail?: string) {
    super(detail ?? code);
    this.code = code;
  }
}
