type Size = { width: number; height: number };

/** The largest 4:3 part in the middle of a picture, upright for an upright one. */
export function middle({ width, height }: Size): Size & { x: number; y: number } {
  const ratio = width >= height ? 4 / 3 : 3 / 4;
  const part = {
    width: Math.round(Math.min(width, height * ratio)),
    height: Math.round(Math.min(height, width / ratio)),
  };
  return { ...part, x: Math.floor((width - part.width) / 2), y: Math.floor((height - part.height) / 2) };
}
