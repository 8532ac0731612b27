import { useNavigation } from '@react-navigation/native';

import { NoProductsAvailable } from '@/components/product-list/no-products-available';
import { CategoryBanners } from '@/components/product-list/product-list-header';
import { EXPRESS_SUB_CATEGORY } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';

import type { useProductList } from './use-product-list';

const { products: texts } = AppStrings;

interface EmptyListState {
  isExpress: boolean;
  /** True for the product list of a closed express store. The screen then shows `closeMessage`. */
  isClosed: boolean;
  closeMessage: string;
  subCategoryId: string;
}

/**
 * Returns the message for an empty product list, and its button. For a whole category, the button goes back ("back"). For a
 * subcategory, it shows the whole category ("all") if the list is limited to express products. Otherwise, there is no button.
 */
export function explainEmptyList({ isExpress, isClosed, closeMessage, subCategoryId }: EmptyListState): {
  message: string;
  button?: 'back' | 'all';
} {
  const isWholeCategory = subCategoryId === '';
  const isExpressList = isExpress || subCategoryId === EXPRESS_SUB_CATEGORY;
  const button = isWholeCategory ? 'back' : isExpressList ? 'all' : undefined;
  if (isClosed) return { message: closeMessage, button };
  if (isExpressList) return { message: texts.NO_EXPRESS_PRODUCTS_AVAILABLE, button };
  return { message: isWholeCategory ? texts.NO_PRODUCTS_AVAILABLE : texts.NO_MATCHING_PRODUCTS, button };
}

interface EmptyListProps {
  list: ReturnType<typeof useProductList>;
  showAll: () => void;
  carouselWidth?: number;
}

/** Replaces the product grid if there are no products to show. */
export function EmptyList({ list, showAll, carouselWidth }: EmptyListProps) {
  const navigation = useNavigation();
  const { screenData, market } = list;
  // Corlane Market shows `bannerWithCTA` only once it has the location.
  const data = market.needsLocation ? { ...screenData, bannerWithCTA: undefined } : screenData;
  const banners = <CategoryBanners data={data} carouselWidth={carouselWidth} />;
  if (market.needsLocation) {
    return (
      <NoProductsAvailable
        bodyText={texts.WE_NEED_LOCATION_TO_SHOW_CLM}
        buttonTitle={texts.GET_MY_LOCATION}
        onButtonPress={() => void market.locate()}
      >
        {banners}
      </NoProductsAvailable>
    );
  }
  const { message, button } = explainEmptyList(list);
  return (
    <NoProductsAvailable
      bodyText={message}
      buttonTitle={button && (button === 'back' ? AppStrings.product.GO_BACK : texts.SHOW_ALL_PRODUCTS)}
      onButtonPress={button === 'back' ? navigation.goBack : showAll}
    >
      {banners}
    </NoProductsAvailable>
  );
}
