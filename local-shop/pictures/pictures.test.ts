/** @jest-environment node */
import { app } from '../app';
import { bannerPictures } from '../data/banners';
import { categoryData, dailyCategoryData } from '../data/categories';
import { products } from '../products';
import { photoUrl, productImageUrl } from './image-urls';
import { fixedPicturePaths } from './fixed-pictures';

/**
 * Throws unless the answer is an SVG image, so that a missing picture fails the test with its path
 * and status instead of passing as text without emojis.
 */
async function pictureAt(path: string): Promise<string> {
  const response = await app.request(path);
  if (response.headers.get('content-type') !== 'image/svg+xml') throw new Error(`${path}: ${response.status}`);
  return response.text();
}

/** Returns the emojis that a drawing uses without embedding their image. */
function missingIn(svg: string): string[] {
  // Looks for references to ids that start with "e" and keeps those without an `<image>` of that
  // id: `href="#e1"` alone gives `e1`. An emoji that is used twice is listed twice.
  return [...svg.matchAll(/href="#(e[^"]+)"/g)].flatMap(([, id]) => (id && !svg.includes(`<image id="${id}"`) ? [id] : []));
}

it('draws every banner and every image with a fixed URL, without missing emojis', async () => {
  const paths = [...bannerPictures.map(({ name }) => `/pictures/banners/${name}.svg`), ...fixedPicturePaths.map((path) => `/${path}`)];
  // Each result keeps its path, so a failure shows which picture lacks which emojis.
  const drawn = await Promise.all(paths.map(async (path) => [path, missingIn(await pictureAt(path))] as const));
  expect(drawn.filter(([, missing]) => missing.length)).toEqual([]);
});

it('has a photo of every product and category', async () => {
  const categories = [...categoryData, ...dailyCategoryData].flatMap(({ photo, subcategories }) => [
    photo,
    ...subcategories.map((part) => part.photo),
  ]);
  // Virtual products are left out, so they need no photo.
  const urls = [
    ...products.filter(({ virtual }) => !virtual).map(({ id }) => productImageUrl('', id)),
    ...categories.map((picture) => photoUrl('', picture)),
  ];
  // Despite the name, these are content types: a missing photo shows up as a type other than WebP.
  const statuses = await Promise.all(urls.map(async (url) => [url, (await app.request(url)).headers.get('content-type')]));
  expect(statuses.filter(([, type]) => type !== 'image/webp')).toEqual([]);
});

describe('map tiles', () => {
  it('draws map tiles with the street names that addresses use', async () => {
    // The two tiles lie one above the other, and it is enough if the street name is on one of
    // them.
    const tiles = await Promise.all([60_769, 60_770].map((y) => pictureAt(`/map/tile/17/93804/${y}.png`)));
    expect(tiles.some((tile) => tile.includes('100 Feet Road'))).toBe(true);
  });

  it('serves map tiles at /map/tile and at /tiles', async () => {
    expect(await pictureAt('/map/tile/1/1/1.png')).toContain('<svg');
    // Both addresses must give the same drawing; `v` and `ts` have no effect on it.
    expect(await pictureAt('/tiles?x=93804&y=60769&z=17&v=2&ts=online_hd')).toBe(await pictureAt('/map/tile/17/93804/60769.png'));
  });

  it('rejects a request for a tile outside the map', async () => {
    const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    // Zoom 3 has 8 columns, 0 to 7, so column 8 is the first one outside.
    expect((await app.request('/map/tile/3/8/0.png')).status).toBe(400);
    silent.mockRestore();
  });
});
