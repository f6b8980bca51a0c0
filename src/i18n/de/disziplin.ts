/**
 * Labels singles and doubles, with notes saying which discipline a figure counts.
 */
export const disziplin = {
  einzel: "Einzel",
  doppel: "Doppel",
  nurEinzel: "Gezählt sind nur Einzel.",
  nurDoppel: "Gezählt sind nur Doppel — mit einem Partner, dem die Hälfte davon gehört.",
};
