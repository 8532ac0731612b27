import { productData } from '../data/products';
import { codeOf } from './emoji';

const photoNames = new Map(productData.flatMap((product) => [product, ...(product.cuts ?? [])]).map(({ id, photo }) => [id, photo]));

export const iconUrl = (origin: string, emoji: string): string => `${origin}/pictures/icons/${codeOf(emoji)}.png`;
export const bannerUrl = (origin: string, name: string): string => `${origin}/pictures/banners/${name}.svg`;
export const photoUrl = (origin: string, photo: string): string => `${origin}/pictures/products/${photo}.webp`;
export const teamLogoUrl = (origin: string, team: string): string => `${origin}/pictures/teams/${team.toLowerCase()}.svg`;

/** Returns the URL of the map tiles, and the copyright notice for them. */
export const mapTiles = (origin: string) => ({
  tile_api_url: `${origin}/map/tile/{z}/{x}/{y}.png`,
  attribution: '© Kelvaro maps',
});

/** Returns the image URL of a product. A membership plan has the image of a crown. */
export function productImageUrl(origin: string, id: string): string {
  const photo = photoNames.get(id);
  return photo ? photoUrl(origin, photo) : iconUrl(origin, '👑');
}
