import { productData } from '../data/products';
import { codeOf } from './emoji';

const pictures = new Map(productData.flatMap((product) => [product, ...(product.cuts ?? [])]).map(({ id, picture }) => [id, picture]));

/** Image URLs for API responses. */
export const iconAddress = (origin: string, emoji: string): string => `${origin}/pictures/icons/${codeOf(emoji)}.png`;
export const bannerAddress = (origin: string, name: string): string => `${origin}/pictures/banners/${name}.svg`;
export const productPictureAddress = (origin: string, picture: string): string => `${origin}/pictures/products/${picture}.webp`;

export const teamAddress = (origin: string, team: string): string => `${origin}/pictures/teams/${team.toLowerCase()}.svg`;

/** Returns the image of a product, or a crown for a membership plan. */
export function productAddress(origin: string, id: string): string {
  const picture = pictures.get(id);
  return picture ? productPictureAddress(origin, picture) : iconAddress(origin, '👑');
}
