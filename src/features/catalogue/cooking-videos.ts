import { queryOptions, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import type { ProductModel } from '@/core/records/product';
import { asId, asListOf, asRecord, asText, withValidTitle } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useMainStoreId } from '@/state/delivery-time';
import { queryClient } from '@/state/query-client';

import { useCatalogApi } from './catalogue-query';
import { normalizeBreakTags } from './product-model';

/** A video or a text that explains how to cook a product. */
interface CookingEntry {
  product_id: Id;
  /** The ID of the video, not its URL. */
  video_link?: string;
  title?: string;
  description?: string;
}

const asCookingEntries = asListOf(
  withValidTitle(asRecord<CookingEntry>({ product_id: asId, video_link: asText, title: asText, description: asText }, ['product_id'])),
);

export const cookingVideosApi = ({ storeId }: { storeId: Id }) =>
  Api.get({ baseURL: apiEndpoints.getProductUrl(), endpoint: '/cooking', params: { store_id: storeId }, read: asCookingEntries });

/**
 * In entries without a video, replaces the text with the cooking instructions of the product, if it has any. Converts line
 * breaks (`\r\n`) to `<br>` tags.
 */
export function HowToCookVideosModel({ videosData, products }: { videosData: CookingEntry[]; products: ProductModel[] }): CookingEntry[] {
  return videosData.map((entry) => {
    const product = entry.video_link ? undefined : products.find(({ entity_id }) => entity_id === entry.product_id);
    const description = product?.cooking_instruction || entry.description || '';
    // Editors may have written the same line break twice, as a tag and as a newline. Keep one of them.
    const joined = normalizeBreakTags(description, true).replaceAll('<br>\r\n', '<br>').replaceAll('\r\n<br>', '<br>');
    return { ...entry, description: joined.replaceAll('\r\n', '<br>') };
  });
}

/**
 * Query options to fetch data once per store. Errors open no popup: the how-to-cook screen shows them itself, and other screens also work
 * without this data.
 */
const FETCH_ONCE = { staleTime: Infinity, gcTime: Infinity, retry: false, meta: { isQuiet: true } };

const videosQuery = (storeId: Id) =>
  queryOptions({ queryKey: [Queries.COOKING, storeId, 'videos'], queryFn: () => cookingVideosApi({ storeId }), ...FETCH_ONCE });

export function useCookingVideosQuery() {
  const storeId = useMainStoreId();
  const { api } = useCatalogApi({}, { showOutOfStockItems: 1, shouldShowDescription: true });
  async function fetchVideos(): Promise<CookingEntry[]> {
    const videosData = await queryClient.fetchQuery(videosQuery(storeId));
    const productIds = videosData.map(({ product_id }) => product_id);
    return HowToCookVideosModel({ videosData, products: productIds.length ? await api({ productIds }) : [] });
  }
  return useQuery({ queryKey: [Queries.COOKING, storeId], queryFn: fetchVideos, ...FETCH_ONCE });
}

/** Returns the cooking entry of a product, without the instructions that `useCookingVideosQuery` adds from the catalogue. */
export const useCookingVideo = ({ productId }: { productId: Id | undefined }): CookingEntry | undefined =>
  useQuery(videosQuery(useMainStoreId())).data?.find(({ product_id }) => product_id === productId);
