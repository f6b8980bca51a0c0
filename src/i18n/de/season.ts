/**
 * Holds the brand name in capitals, as a text without any slots.
 */
export const season = {
  brand: "LOBBIT",
};
