import type { Session } from '../session';
import { itemById, type Item } from '../shelf';

/** Small products that can be added during the order review. Every store has them. */
const ADD_ONS = ['klvd-534', 'klvd-548', 'klvd-533'];

export const isAddOn = (product: string) => ADD_ONS.includes(product);

export const addOnItems = ({ soldOut }: Session): Item[] =>
  ADD_ONS.filter((id) => !soldOut.goods.includes(id)).flatMap((id) => itemById(id) ?? []);
