import { productById, type Product } from '../products';
import type { Session } from '../session';

/** Small products that can be added during the order review. They can be part of any delivery. */
const ADD_ONS = ['klvd-534', 'klvd-548', 'klvd-533'];

export const isAddOn = (productId: string) => ADD_ONS.includes(productId);

export const availableAddOns = ({ soldOut }: Session): Product[] =>
  ADD_ONS.filter((id) => !soldOut.products.includes(id)).flatMap((id) => productById(id) ?? []);
