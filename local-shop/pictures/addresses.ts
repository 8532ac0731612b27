import { codeOf } from './emoji';

/** Where an answer says its pictures are. */
export const iconAddress = (origin: string, emoji: string): string => `${origin}/pictures/icons/${codeOf(emoji)}.png`;
export const bannerAddress = (origin: string, name: string): string => `${origin}/pictures/banners/${name}.svg`;
export const productAddress = (origin: string, id: string): string => `${origin}/pictures/products/${id}.png`;
