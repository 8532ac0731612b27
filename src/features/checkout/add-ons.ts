import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asAnyRecord } from '@/core/records/readers';

const post = (endpoint: string, postData: Record<string, string>) =>
  Api.post({ baseURL: apiEndpoints.getCartUrl(), endpoint, postData, read: asAnyRecord });
export const addMiscItemToCart = ({ productId }: { productId: string }) => post('/addMiscItem', { product: productId });
export const removeMiscItemFromCart = ({ itemId, productId }: { itemId: string; productId: string }) =>
  post('/removeMiscItem', { product: productId, item_id: itemId });
