import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getWhatsAppLink } from '@/core/texts';
import { useCity, useFeatureProductShare } from '@/state/app-init';

export const generateProductShareUrl = (urlKey: string, params: Record<string, unknown>): string =>
  `${apiEndpoints.getWebsiteUrl()}${urlKey}.html?${Api.formatPostData(params)}`;

/** Opens the messenger with a few words about the product; empty where sharing is switched off. */
export function useWhatsAppShareUrl({ productName, urlKey }: { productName: string; urlKey: string }): string {
  const { disabled, template } = useFeatureProductShare();
  const city = useCity();
  if (Number(disabled ?? 0) !== 0) return '';
  const link = generateProductShareUrl(urlKey, { city, utm_source: 'whatsapp-btn-ps' });
  const words = String(template ?? '').replaceAll('<product>', () => `${productName} ${link}`);
  return getWhatsAppLink(words);
}
