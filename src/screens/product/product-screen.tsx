import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { AppFooter } from '@/components/app-footer/app-footer';
import { AwaitAppInit } from '@/components/app-init-gate/app-init-gate';
import { Divider } from '@/components/divider';
import { NoProduct } from '@/components/no-product';
import { DescriptionSheet } from '@/components/product-description/description-sheet';
import type { ProductDescription } from '@/components/product-description/product-description';
import { ProductSlider } from '@/components/product-slider/product-slider';
import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useCookingVideo } from '@/features/catalogue/cooking-videos';
import { useRecommendedProducts } from '@/features/catalogue/recommendations';
import { useIsAppInitialized } from '@/state/app-init';
import { useIsItemInCart } from '@/state/cart';

import { CookingVideo } from './cooking-video';
import { getRequestedProduct } from './product-params';
import { ProductImages } from './product-images';
import { ProductScreenSkeletonLoader } from './product-screen-skeleton-loader';
import { ProductSummary } from './product-summary';
import { ProductTabs } from './product-tabs';
import { SoldOut } from './sold-out';
import { TransparentProductHeader } from './transparent-product-header';
import { useProduct, type LoadedProduct } from './use-product';
import { useTrackProductsViewContent } from './use-track-products-view-content';

interface PageProps extends LoadedProduct {
  params: RouteParams['Product'];
  recommendations: ProductModel[];
  analytics: { analyticsOrigin?: string; analyticsSearchKey?: string };
}

function ProductPage({ product, parent, variants, isInStock, recommendations, params, analytics }: PageProps) {
  const paddingTop = useSafeAreaInsets().top;
  const bottomInset = useBottomInset();
  const [footerHeight, setFooterHeight] = useState(0);
  const [description, setDescription] = useState<ProductDescription | null>(null);
  const isInCart = useIsItemInCart(String(product.entity_id));
  const showViewCart = !description && (variants.length > 0 || isInCart);
  const isClmProduct = ProductService.isClmUrlKey(params.urlKey);

  return (
    <View style={styles.page}>
      <TransparentProductHeader
        product={product}
        hideFavorite={isClmProduct}
        hideWhatsAppShare={isClmProduct || Boolean(product.is_klvd)}
      />
      <ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop, paddingBottom: footerHeight + bottomInset }}
      >
        <ProductImages product={product} parent={parent} isClmProduct={isClmProduct} />
        <View style={styles.body}>
          <ProductSummary product={product} parent={parent} hasVariants={variants.length > 0} onComboItemPress={setDescription}>
            <CookingVideo productId={product.parentEntityId ?? product.entity_id} />
          </ProductSummary>
          <ProductTabs product={product} recipeId={params.recipeId} products={variants} onProductPress={setDescription} {...analytics} />
          {!isInStock && <SoldOut productId={product.entity_id} />}
        </View>
        {recommendations.length > 0 && (variants.length > 0 || !isInStock) && (
          <>
            <View style={styles.divider}>
              <Divider />
            </View>
            <ProductSlider
              title={AppStrings.products.YOU_MAY_ALSO_LIKE}
              productsData={recommendations}
              source="RecommendedProducts"
              usePushNavigation
              {...analytics}
            />
          </>
        )}
      </ScrollView>
      <AppFooter
        showViewCart={showViewCart}
        showProductFooter={!variants.length && (isInStock || Boolean(product.combo))}
        product={product}
        onHeightChange={setFooterHeight}
        {...analytics}
      />
      <DescriptionSheet descriptionData={description} onClose={() => setDescription(null)} />
    </View>
  );
}

function ProductLoader() {
  const { params } = useRoute<RouteProp<RouteParams, 'Product'>>();
  const found = useProduct(params);
  const recommendations = useRecommendedProducts(getRequestedProduct(params));
  // Request the videos early. A video link that appears later would move the content just as the customer taps it.
  useCookingVideo({ productId: undefined });
  const { parent } = found;
  useTrackProductsViewContent(parent);
  useEffect(() => {
    if (parent) Analytics.trackViewProduct({ product: parent });
  }, [parent]);
  if (found.kind === 'loading') return <ProductScreenSkeletonLoader />;
  if (found.kind === 'failed') return <NoProduct retry={found.retry} />;
  const { analyticsOrigin, analyticsSearchKey } = params;
  // The key resets the state when the screen shows another product.
  return (
    <ProductPage
      key={found.parent.entity_id}
      {...found}
      recommendations={recommendations}
      params={params}
      analytics={{ analyticsOrigin, analyticsSearchKey }}
    />
  );
}

/** Product details with the images, the description and the cuts. Shows a skeleton if a deep link opens it before the stores are known. */
export function ProductScreen() {
  if (useIsAppInitialized()) return <ProductLoader />;
  return (
    <AwaitAppInit>
      <ProductScreenSkeletonLoader />
    </AwaitAppInit>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  body: { padding: ScreenSpacing.DEFAULT },
  divider: { marginBottom: ScreenSpacing.DEFAULT },
});
