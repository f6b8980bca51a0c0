/** Another tab has the database, and a browser lends it to one at a time. */
export class DatabaseInUseError extends Error {
  override name = "DatabaseInUseError";

  constructor() {
    super("The database is open in another tab");
  }
}
