/*
 * Walks the source folder and reports each plain module that imports a value from React, a hook or
 * a drawn component. Hooks, tests, web variants and paths that start with platform or ui are left
 * out.
 */
import { existsSync, readdirSync, readFileSync } from "node:fs";
import path from "node:path";
import { expect, test } from "vitest";

const SRC = import.meta.dirname;
/**
 * The names may run over several lines, since the pattern stops only at a semicolon.
 */
const IMPORT = /^(?:import|export) (?!type )([^;]*?) from "([^"]+)"/gm;
const REACT = /^(react|react-native|expo-router|uniwind)(\/|-|$)/;

/** Whether the module that is named belongs to React: a library, a hook or something drawn. */
function isReact(from: string, name: string): boolean {
  if (REACT.test(name) || path.basename(name).startsWith("use-")) return true;
  const file = name.startsWith("@/") ? path.join(SRC, name.slice(2)) : path.resolve(path.dirname(from), name);
  // A name that exists both as .ts and as .tsx counts as plain.
  return existsSync(`${file}.tsx`) && !existsSync(`${file}.ts`);
}

/**
 * { type A, type B } passes, but { type A, b } brings in a value.
 */
const onlyTypes = (names: string) => /^\{(\s*type \w+,?)+\s*\}$/.test(names);

test("rules and data know nothing of React, so that they run on Node", () => {
  const modules = readdirSync(SRC, { recursive: true, encoding: "utf8" }).filter(
    (file) => /^(?!platform|ui).*\.ts$/.test(file) && !/(^|\/)use-|\.(test|web)\.ts$/.test(file),
  );
  const found = modules.flatMap((module) => {
    const file = path.join(SRC, module);
    const imports = [...readFileSync(file, "utf8").matchAll(IMPORT)];
    return imports.flatMap(([, names = "", name = ""]) =>
      !onlyTypes(names) && isReact(file, name) ? `${module}: ${name}` : [],
    );
  });
  expect(found, "a hook's file is called use-…").toEqual([]);
});
