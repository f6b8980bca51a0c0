import { readdir, rm, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { documentFolder } from "@/platform/files.node";
import { camera } from "@/platform/photos.node";
import {
  deleteMatchPhoto,
  nimmVerlorenesFoto,
  persistMatchPhoto,
  pickPhoto,
  resolveMatchPhoto,
  sammleVerlorenesFoto,
} from "./match-photos";

beforeEach(() => {
  Object.assign(camera, {
    allowed: true,
    chosen: null,
    lost: null,
    save: vi.fn(async (uri: string) => `${uri}.jpg`),
  });
});

// The parent goes as well, because the tests below put a file beside the document folder.
afterAll(async () => rm(join(await documentFolder(), ".."), { recursive: true }));

async function aFile(name: string): Promise<string> {
  const file = join(await documentFolder(), name);
  await writeFile(file, "picture");
  return pathToFileURL(file).href;
}

// Only the longer side is named, and a square goes by its width. Exactly 1600 is not too large, so
// no size is asked for, but the picture is still saved as JPEG.
test.each([
  [4000, 3000, { width: 1600 }],
  [3000, 4000, { height: 1600 }],
  [2000, 2000, { width: 1600 }],
  [1600, 1200, {}],
])("a picture of %i by %i is saved as JPEG at %o", async (width, height, size) => {
  camera.chosen = { uri: "file:///taken", width, height };
  expect(await pickPhoto("camera")).toEqual({ status: "ok", uri: "file:///taken.jpg" });
  expect(camera.save).toHaveBeenCalledWith("file:///taken", size, 0.7);
});

test("a picture that cannot be worked on is used as it is", async () => {
  camera.chosen = { uri: "file:///taken", width: 4000, height: 3000 };
  camera.save = () => Promise.reject(new Error("no memory"));
  expect(await pickPhoto("library")).toEqual({ status: "ok", uri: "file:///taken" });
});

test("no permission and no choice are told apart", async () => {
  // Access is allowed here but nothing is chosen; permission is asked first, so its lack decides
  // before any choice.
  expect(await pickPhoto("camera")).toEqual({ status: "canceled" });
  camera.allowed = false;
  expect(await pickPhoto("camera")).toEqual({ status: "denied" });
});

test("a left-over picture is handed out once", async () => {
  camera.lost = { uri: "file:///lost", width: 10, height: 10 };
  await sammleVerlorenesFoto();
  // Handing the picture out clears it, hence null the second time.
  expect([nimmVerlorenesFoto(), nimmVerlorenesFoto()]).toEqual(["file:///lost.jpg", null]);
});

test("a match's photo is kept under a name of its own and can be shown and deleted", async () => {
  const reference = await persistMatchPhoto(await aFile("taken"), "m1");
  expect(reference).toMatch(/^match-photo-m1-\d+\.jpg$/);
  expect(await resolveMatchPhoto(reference)).toBe(
    pathToFileURL(join(await documentFolder(), reference)).href,
  );
  await deleteMatchPhoto(reference);
  expect(await resolveMatchPhoto(reference)).toBeNull();
});

// If copying fails, the address itself becomes the reference. Containing "://", it is shown
// unchanged, and deleting does nothing.
test("a picture that cannot be copied keeps its own address, which is never deleted", async () => {
  const missing = "file:///not/there";
  expect(await persistMatchPhoto(missing, "m1")).toBe(missing);
  const elsewhere = await aFile("elsewhere");
  expect(await resolveMatchPhoto(elsewhere)).toBe(elsewhere);
  await deleteMatchPhoto(elsewhere);
  expect(await readdir(await documentFolder())).toContain("elsewhere");
});

// Either kind of slash rules a name out, on every system; the two dot names have none and are
// refused by themselves.
test.each(["../victim", "..\\victim", "sub/../../victim", "/victim", "..", "."])(
  "the reference %s leads to no file",
  async (reference) => {
    // Lies one level above the folder, just where "../victim" would lead if it were followed.
    const victim = join(await documentFolder(), "..", "victim");
    await writeFile(victim, "not ours");
    expect(await resolveMatchPhoto(reference)).toBeNull();
    await deleteMatchPhoto(reference);
    expect(await readdir(join(await documentFolder(), ".."))).toContain("victim");
  },
);

// The id becomes part of the file name, so its slashes make that name unusable: nothing is copied,
// and the picture's own address comes back.
test("a match id from outside cannot name another file", async () => {
  const taken = await aFile("taken");
  expect(await persistMatchPhoto(taken, "../../m1")).toBe(taken);
});
