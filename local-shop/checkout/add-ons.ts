import type { Session } from '../session';
import { itemById, type Item } from '../shelf';

/** Small things that go well with any order, and that every store has at hand. */
const ADD_ONS = ['klvd-534', 'klvd-548', 'klvd-533'];

export const isAddOn = (product: string) => ADD_ONS.includes(product);

export const addOnItems = ({ soldOut }: Session): Item[] =>
  ADD_ONS.filter((id) => !soldOut.goods.includes(id)).flatMap((id) => itemById(id) ?? []);
