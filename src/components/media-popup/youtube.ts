import { linkDomains } from '@/core/link-domains';

const MARKERS = /youtu.be\/|v\/|\/u\/\w\/|embed\/|watch\?/g;
const ID = /^[\w-]{11}$/;

/** Referer for YouTube's embedded player, which doesn't play videos without a referer. */
export const YOUTUBE_REFERER = `https://www.${linkDomains.web}`;

/** Returns the video ID of a YouTube link, or '' if it finds none, for example because another parameter comes before `v`. */
export function parseYoutubeVideoId(link: string): string {
  const marker = [...link.matchAll(MARKERS)].at(-1);
  if (!marker) return '';
  const rest = link
    .slice(marker.index + marker[0].length)
    .replace(/^\?/, '')
    .replace(/^v=/, '');
  const candidate = /^[^#&?]*/.exec(rest)?.[0] ?? '';
  return ID.test(candidate) ? candidate : '';
}

export const getEmbedYoutubeLink = (id: string): string => `https://www.youtube.com/embed/${id}`;
