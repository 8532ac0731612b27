import { linkDomains } from '@/core/link-domains';

const MARKERS = /youtu.be\/|v\/|\/u\/\w\/|embed\/|watch\?/g;
const ID = /^[\w-]{11}$/;

/** The players of embedded videos refuse pages that do not say where they stand. */
export const YOUTUBE_REFERER = `https://www.${linkDomains.web}`;

/** The id behind the last marker of the link; the empty text when the link names no video. */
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
