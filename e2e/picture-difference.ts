import type { Page } from "playwright-core";

/** How much two pictures differ on average, from 0 to 255, once they are as small as a thumbnail. */
export const pictureDifference = (page: Page, a: Buffer, b: Buffer): Promise<number> =>
  page.evaluate(
    async (pictures) => {
      const [one = [], other = []] = await Promise.all(
        pictures.map(async (picture) => {
          const image = new Image();
          image.src = `data:image/png;base64,${picture}`;
          await image.decode();
          const canvas = new OffscreenCanvas(80, 100);
          const drawing = canvas.getContext("2d")!;
          drawing.drawImage(image, 0, 0, 80, 100);
          return [...drawing.getImageData(0, 0, 80, 100).data];
        }),
      );
      return one.reduce((sum, value, i) => sum + Math.abs(value - other[i]!), 0) / one.length;
    },
    [a, b].map((picture) => picture.toString("base64")),
  );
