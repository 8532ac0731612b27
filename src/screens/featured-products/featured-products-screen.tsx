import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View, useWindowDimensions } from 'react-native';

import { AppFooter } from '@/components/app-footer/app-footer';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import type { ProductPress } from '@/components/product-card/product-card';
import { NoProductsAvailable } from '@/components/product-list/no-products-available';
import { ProductListGrid } from '@/components/product-list/product-list-grid';
import { ProductListSkeletonLoader } from '@/components/product-list/product-list-skeleton-loader';
import { useImageInset } from '@/components/top-inset';
import { useLeaveIf } from '@/components/use-leave-if';
import { useLeaveOnFailure } from '@/components/use-leave-on-failure';
import { AppStrings } from '@/core/app-strings';
import { removeDuplicatesBy } from '@/core/lists';
import type { RouteParams } from '@/core/routes';
import { CustomIconNames, ScreenHeader, ScreenSpacing, colors } from '@/design-system';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { Image } from '@/design-system/image';
import { SHADOW_LIGHT } from '@/design-system/tokens';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useIsAppInitialized } from '@/state/app-init';

const HIDDEN_TITLE_OFFSET = -60;

/**
 * Returns the scroll position and the opacity of the title as animated values. The title replaces the image when the
 * list has scrolled past `titleFrom`. Call `updateOffset` with each new scroll position.
 */
function useScrolledImage(titleFrom: number) {
  const [offset] = useState(() => new Animated.Value(0));
  const [titlePresence] = useState(() => new Animated.Value(0));
  const [isTitleShown, setTitleShown] = useState(false);
  useEffect(() => {
    const motion = { toValue: isTitleShown ? 1 : 0, duration: 200, easing: Easing.linear, useNativeDriver: Platform.OS !== 'web' };
    Animated.timing(titlePresence, motion).start();
  }, [isTitleShown, titlePresence]);
  const updateOffset = useCallback(
    (y: number) => {
      offset.setValue(y);
      if (y !== titleFrom) setTitleShown(y > titleFrom);
    },
    [offset, titleFrom],
  );
  return { offset, titlePresence, isTitleShown, updateOffset };
}

/** Shows the image of the banner that has opened this screen, and the products of the banner, which scroll over the image. */
export function FeaturedProductsScreen() {
  const navigation = useNavigation();
  const { productIds, bannerImage = '', title, analyticsOrigin } = useRoute<RouteProp<RouteParams, 'FeaturedProducts'>>().params ?? {};
  const { marginTop, top } = useImageInset();
  const isAppInitialized = useIsAppInitialized();
  const hasNoProducts = !productIds?.length;
  const { data, isLoadingError } = useCatalogQuery({ productIds }, { isQueryEnabled: !hasNoProducts });
  const products = useMemo(() => data && removeDuplicatesBy(data, 'entity_id'), [data]);
  const { width } = useWindowDimensions();
  const height = width / 2;
  const { offset, titlePresence, isTitleShown, updateOffset } = useScrolledImage(width / 3);
  useLeaveOnFailure(isLoadingError);
  useLeaveIf(isAppInitialized && hasNoProducts, navigation.goBack);

  const openProduct = useCallback(
    ({ urlKey }: ProductPress) => navigation.navigate('Product', { urlKey, hasUrlKey: 1, analyticsOrigin }),
    [navigation, analyticsOrigin],
  );

  if (isLoadingError) return null;
  if (!products) {
    return (
      <View style={[styles.page, { marginTop }]}>
        <ProductListSkeletonLoader featuredScreen />
      </View>
    );
  }
  const imageOpacity = titlePresence.interpolate({ inputRange: [0, 1], outputRange: [1, 0] });
  const titleOffset = titlePresence.interpolate({ inputRange: [0, 1], outputRange: [HIDDEN_TITLE_OFFSET, 0] });
  const sheetOffset = offset.interpolate({ inputRange: [0, height], outputRange: [height, 0], extrapolate: 'clamp' });
  return (
    <View style={[styles.page, { marginTop }]}>
      <Animated.View style={{ opacity: imageOpacity }}>
        <Image source={{ uri: bannerImage }} contentFit="contain" style={{ height }} />
      </Animated.View>
      <View style={styles.ground}>
        <Animated.View style={[styles.sheet, { transform: [{ translateY: sheetOffset }] }]} />
      </View>
      <View style={StyleSheet.absoluteFill}>
        {products.length ? (
          <ProductListGrid
            products={products}
            width={width}
            gutter={ScreenSpacing.DEFAULT}
            spaceBelow={height + LARGE_BUTTON_HEIGHT + 2 * ScreenSpacing.DEFAULT}
            spaceBelowCard={0}
            analyticsOrigin={analyticsOrigin}
            onProductPress={openProduct}
            onScroll={({ nativeEvent }) => updateOffset(nativeEvent.contentOffset.y)}
            scrollEventThrottle={16}
            ListHeaderComponent={<View style={{ height }} />}
          />
        ) : (
          <NoProductsAvailable buttonTitle={AppStrings.product.GO_BACK} onButtonPress={navigation.goBack}>
            <View style={{ height }} />
          </NoProductsAvailable>
        )}
      </View>
      <Animated.View
        pointerEvents={isTitleShown ? 'none' : 'box-none'}
        aria-hidden={isTitleShown}
        style={[styles.back, { top: top + ScreenSpacing.DEFAULT, opacity: imageOpacity }]}
      >
        <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      </Animated.View>
      <Animated.View
        pointerEvents={isTitleShown ? 'auto' : 'none'}
        aria-hidden={!isTitleShown}
        style={[styles.title, { paddingTop: top, opacity: titlePresence, transform: [{ translateY: titleOffset }] }]}
      >
        <ScreenHeader title={title} />
      </Animated.View>
      <AppFooter showViewCart />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: colors.neutral.white },
  // `isolation` keeps the sheet behind the products. Without it, Android would paint the sheet over them, because the sheet has a shadow.
  ground: { ...StyleSheet.absoluteFill, isolation: 'isolate' },
  sheet: {
    ...StyleSheet.absoluteFill,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: colors.neutral.white,
    ...SHADOW_LIGHT,
  },
  back: { position: 'absolute', left: ScreenSpacing.SMALL },
  title: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.neutral.white, ...SHADOW_LIGHT },
});
