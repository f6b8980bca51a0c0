import { expect, test } from "vitest";
import { clientTypes } from "./client-types";
import { createDatabase } from "./database";

// The database is built first when the schema has changed.
test("the client knows the tables, views and procedures as they are", async () => {
  const types = await clientTypes(await createDatabase({}));
  await expect(types, "`npm run types` renews the file").toMatchFileSnapshot("../src/backend/database.ts");
});
