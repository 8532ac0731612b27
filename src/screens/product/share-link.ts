import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getWhatsAppLink } from '@/core/texts';
import { useCity, useFeatureProductShare } from '@/state/app-init';

export const generateProductShareUrl = (urlKey: string, params: Record<string, unknown>): string =>
  `${apiEndpoints.getWebsiteUrl()}${urlKey}.html?${Api.formatPostData(params)}`;

/** Returns the link that shares the product on WhatsApp, or an empty string if sharing is disabled. */
export function useWhatsAppShareUrl({ productName, urlKey }: { productName: string; urlKey: string }): string {
  const { disabled, template } = useFeatureProductShare();
  const city = useCity();
  if (Number(disabled ?? 0) !== 0) return '';
  const link = generateProductShareUrl(urlKey, { city, utm_source: 'whatsapp-btn-ps' });
  const message = String(template ?? '').replaceAll('<product>', () => `${productName} ${link}`);
  return getWhatsAppLink(message);
}
