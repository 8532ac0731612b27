import { isRecord, type Id } from './records/server-values';

/** The products of a collection, which the server sends bare or beside a title and a countdown. */
export function getProductCollectionFromConfig(collection: unknown): Id[] {
  const products = isRecord(collection) ? collection.products : collection;
  return Array.isArray(products) ? [...(products as Id[])] : [];
}
