/**
 * Plain arithmetic on numbers: an empty list sums to 0, but its mean is NaN.
 */
export const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);

export const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);

export const mean = (values: readonly number[]) => sum(values) / values.length;
