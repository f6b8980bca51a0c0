import type { Catalog, ForeignKey, Relation } from "./catalog";
import { restError } from "./errors";
import { quoteName, type Source } from "./source";
import type { Embed } from "./syntax";

/** How the rows of an embedded table hang on one row of the table around it. */
export interface Connection {
  target: Relation;
  /** At most one row, which is embedded as it is; others come as a list. */
  single: boolean;
  /** What to select from, under an alias. */
  from: (alias: string) => string;
  /** Which of those rows belong to the outer one. */
  on: (alias: string) => string;
}

export function findConnection(catalog: Catalog, embed: Embed, source: Source): Connection {
  const { table } = source;
  const linked = table ? links(catalog, embed, source, table) : [];
  const found = table && !linked.length ? keys(catalog, embed, source, table) : linked;
  const [connection, another] = found;
  if (connection && !another) return connection;
  const between = `'${source.name}' and '${embed.target}'`;
  throw connection
    ? restError(
        300,
        "PGRST201",
        `Could not embed because more than one relationship was found for ${between}`,
      )
    : restError(400, "PGRST200", `Could not find a relationship between ${between} in the schema cache`);
}

/** Functions that lead from a row to its parent, where the parent may be missing. */
const links = (
  { links, relations }: Catalog,
  { target }: Embed,
  source: Source,
  table: string,
): Connection[] =>
  links
    .filter((link) => link.table === table && link.name === target)
    .flatMap(({ name, target, single }) => {
      const relation = relations.get(target);
      const from = (alias: string) => `public.${quoteName(name)}(${source.wholeRow}) as ${alias}`;
      return relation ? [{ target: relation, single, from, on: () => "" }] : [];
    });

function keys(catalog: Catalog, { target, hint }: Embed, source: Source, table: string): Connection[] {
  const { foreignKeys, relations } = catalog;
  const found: Connection[] = [];
  const add = (name: string, single: boolean, on: Connection["on"]) => {
    const relation = relations.get(name);
    const from = (alias: string) => `public.${quoteName(name)} as ${alias}`;
    if (relation) found.push({ target: relation, single, from, on });
  };
  /** Whether the request means this key: by the table it leads to, or by the key's or its column's own name. */
  const isMeant = (key: ForeignKey, other: string) => {
    const names = [key.name, key.columns.join()];
    return hint ? other === target && names.includes(hint) : other === target || names.includes(target);
  };

  for (const key of foreignKeys) {
    if (key.table === table && isMeant(key, key.target)) {
      add(key.target, true, (alias) => equal(alias, key.targetColumns, source.alias, key.columns));
    } else if (key.target === table && isMeant(key, key.table)) {
      const isUnique = relations.get(key.table)?.primaryKey.join() === key.columns.join();
      add(key.table, isUnique, (alias) => equal(alias, key.columns, source.alias, key.targetColumns));
    }
    // A table in between, such as the likes between posts and profiles, connects its two sides as well.
    if (key.target !== table) continue;
    const between = relations.get(key.table);
    for (const other of foreignKeys) {
      const columns = [...key.columns, ...other.columns];
      const isJoin =
        other !== key &&
        other.table === key.table &&
        columns.every((name) => between?.primaryKey.includes(name));
      if (!isJoin || other.target !== target || (hint && ![key.table, other.name].includes(hint))) continue;
      add(target, false, (alias) => {
        const ours = equal("_between", key.columns, source.alias, key.targetColumns);
        const theirs = equal("_between", other.columns, alias, other.targetColumns);
        return `exists (select from public.${quoteName(key.table)} as _between where ${ours} and ${theirs})`;
      });
    }
  }
  return found;
}

const equal = (left: string, leftColumns: string[], right: string, rightColumns: string[]): string =>
  leftColumns
    .map((name, index) => `${left}.${quoteName(name)} = ${right}.${quoteName(rightColumns[index] ?? "")}`)
    .join(" and ");
