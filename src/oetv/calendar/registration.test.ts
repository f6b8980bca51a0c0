/*
 * Checks which way of entering a tournament is offered, and how free contact text becomes phone
 * and mail links.
 */
import { expect, test } from "vitest";
import { kontaktEintraege, mailUrl, meldeWeg, telUrl } from "./registration";

const now = new Date("2025-05-10T12:00:00Z");

test("entries go through the portal, to the organiser, or nowhere any more", () => {
  // The slash and the space in the number show that it is encoded as one path segment:
  // `W%2F1%202`.
  const row = { registration_end: null, online_registration: true, tournament_nr: "W/1 2" };
  expect(meldeWeg(row, now)).toEqual({
    art: "online",
    url: expect.stringMatching(/\/playerslounge\/mytournaments\/registration\/W%2F1%202\?externalcall=true$/),
  });
  expect(meldeWeg({ ...row, tournament_nr: null }, now)).toEqual({ art: "veranstalter" });
  expect(meldeWeg({ ...row, registration_end: "2025-05-10T11:59:00Z" }, now)).toEqual({ art: "zu" });
});

test("each number and address of a contact is a link of its own", () => {
  // The blank piece between the comma and the semicolon is dropped, while "12-3" stays an entry
  // but has too few digits for a link.
  expect(kontaktEintraege(" +43 1 / 234-56, ;0664 (12) 34;12-3").map(telUrl)).toEqual([
    "tel:+43123456",
    "tel:06641234",
    null,
  ]);
  expect(kontaktEintraege("a@b.at; a@b, ask@the host.at").map(mailUrl)).toEqual([
    "mailto:a@b.at",
    null,
    null,
  ]);
});
