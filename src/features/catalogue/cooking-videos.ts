import { queryOptions, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import type { ProductModel } from '@/core/records/product';
import { asId, asListOf, asRecord, asText, asTitled } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { useMainStoreId } from '@/state/delivery-time';
import { queryClient } from '@/state/query-client';

import { useCatalogApi } from './catalogue-query';
import { normalizeBreakTags } from './product-model';

/** How a product is cooked: by a video, or else in words. */
interface CookingEntry {
  product_id: Id;
  /** The id of the video, no address. */
  video_link?: string;
  title?: string;
  description?: string;
}

const asCookingEntries = asListOf(
  asTitled(asRecord<CookingEntry>({ product_id: asId, video_link: asText, title: asText, description: asText }, ['product_id'])),
);

export const cookingVideosApi = ({ storeId }: { storeId: Id }) =>
  Api.get({ baseURL: apiEndpoints.getProductUrl(), endpoint: '/cooking', params: { store_id: storeId }, read: asCookingEntries });

/** An entry without a video says what the product's own instructions say. */
export function HowToCookVideosModel({ videosData, products }: { videosData: CookingEntry[]; products: ProductModel[] }): CookingEntry[] {
  return videosData.map((entry) => {
    const product = entry.video_link ? undefined : products.find(({ entity_id }) => entity_id === entry.product_id);
    const description = product?.cooking_instruction || entry.description || '';
    // A break that the editors wrote in both ways is one.
    const joined = normalizeBreakTags(description, true).replaceAll('<br>\r\n', '<br>').replaceAll('\r\n<br>', '<br>');
    return { ...entry, description: joined.replaceAll('\r\n', '<br>') };
  });
}

/** Asked once for each store. Pages show without it, too: that it is lost opens no popup. */
const ONCE = { staleTime: Infinity, gcTime: Infinity, retry: false, meta: { isQuiet: true } };

const videosQuery = (storeId: Id) =>
  queryOptions({ queryKey: [Queries.COOKING, storeId, 'videos'], queryFn: () => cookingVideosApi({ storeId }), ...ONCE });

export function useCookingVideosQuery() {
  const storeId = useMainStoreId();
  const { api } = useCatalogApi({}, { showOutOfStockItems: 1, shouldShowDescription: true });
  async function fetchVideos(): Promise<CookingEntry[]> {
    const videosData = await queryClient.fetchQuery(videosQuery(storeId));
    const productIds = videosData.map(({ product_id }) => product_id);
    return HowToCookVideosModel({ videosData, products: productIds.length ? await api({ productIds }) : [] });
  }
  return useQuery({ queryKey: [Queries.COOKING, storeId], queryFn: fetchVideos, ...ONCE });
}

/** Without the words of the products, which come later. */
export const useCookingVideo = ({ productId }: { productId: Id | undefined }): CookingEntry | undefined =>
  useQuery(videosQuery(useMainStoreId())).data?.find(({ product_id }) => product_id === productId);
