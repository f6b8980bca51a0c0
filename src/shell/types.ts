/** The federation world that the app shows. */
export type AppWorld = "itn" | "glta";
