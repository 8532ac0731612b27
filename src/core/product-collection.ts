import { isRecord, type Id } from './records/server-values';

/** Returns the product IDs of a collection. The server sends them as an array, or in an object with a title and a countdown. */
export function getProductCollectionFromConfig(collection: unknown): Id[] {
  const products = isRecord(collection) ? collection.products : collection;
  return Array.isArray(products) ? [...(products as Id[])] : [];
}
