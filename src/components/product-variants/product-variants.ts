import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { ProductModel } from '@/core/records/product';

/** The product whose variants the sheet shows, or null while the sheet is closed. */
export const [__productVariantsBottomSheetAtom, productVariantsBottomSheetReadAtom, productVariantsBottomSheetWriteAtom] =
  readWriteAtoms<ProductModel | null>(null);

export const openProductVariants = (product: ProductModel) => store.set(productVariantsBottomSheetWriteAtom, product);
export const closeProductVariants = () => store.set(productVariantsBottomSheetWriteAtom, null);

const useProduct = createValueHook(productVariantsBottomSheetReadAtom);

export function useProductVariantsBottomSheet() {
  const product = useProduct();
  return {
    product,
    isOpen: product !== null,
    openBottomSheet: openProductVariants,
    closeBottomSheet: closeProductVariants,
  };
}
