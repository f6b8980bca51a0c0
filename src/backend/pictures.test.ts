/*
 * Takes pictures through storing, showing, replacing and removing against a started backend, and
 * fetches their public addresses to see what is left. Both tests share that server, so the fault
 * set in the second is cleared again.
 */
import { afterAll, expect, test } from "vitest";
import { startSignedIn } from "./test-backend";

const { server, account } = await startSignedIn();
/**
 * A static import would run before the server is up; this one waits for it.
 */
const { photoUrl, removePhoto, uploadAvatar, uploadPhoto } = await import("./pictures");
afterAll(() => server.close());

const PICTURE = "data:image/png;base64,iVBORw0KGgo=";
const statusOf = async (address: string | null) => (await fetch(address ?? "")).status;

test("a picture can be seen by everyone until it is removed, and a new avatar takes the old one's place", async () => {
  const path = await uploadPhoto(PICTURE);
  expect(path.startsWith(`${account}/`)).toBe(true);
  const seen = await fetch(photoUrl(path) ?? "");
  expect(seen.headers.get("content-type")).toMatch(/^image\//);
  expect((await seen.arrayBuffer()).byteLength).toBe(8);
  await removePhoto(path);
  expect(await statusOf(photoUrl(path))).toBe(400);

  const first = await uploadAvatar(PICTURE);
  const second = await uploadAvatar(PICTURE);
  // The second upload removed the first picture from storage, so only the second address still
  // answers 200.
  expect([await statusOf(first), await statusOf(second)]).toEqual([400, 200]);
});

test("a picture that could not be stored fails, and one that could not be removed does not", async () => {
  server.faults.set("storage", { status: 429 });
  await expect(uploadPhoto(PICTURE)).rejects.toMatchObject({ status: 429 });
  await removePhoto("a/b.jpg");
  server.faults.clear();
});
