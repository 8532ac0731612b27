import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { openExternalLink } from '@/components/open-external-link';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import { CustomIconNames, ScreenSpacing, colors } from '@/design-system';
import { showInfoToast } from '@/design-system/toasts';
import { useFavorites } from '@/features/catalogue/favourites';
import { useCity } from '@/state/app-init';

import { useWhatsAppShareUrl } from './share-link';

const { ADDED_TO_FAVORITES, REMOVED_FROM_FAVORITES, UNABLE_TO_OPEN_WHATSAPP } = AppStrings.product;

function FavoriteButton({ product }: { product: ProductModel }) {
  const { favorites, addFavorite, removeFavorite } = useFavorites();
  const isFavorite = favorites.some((id) => String(id) === String(product.entity_id));
  const toggle = () => {
    if (isFavorite) removeFavorite(product.entity_id);
    else {
      addFavorite(product.entity_id);
      FirebaseAnalytics.trackAddToWishlist({ product });
    }
    showInfoToast({ message: isFavorite ? REMOVED_FROM_FAVORITES : ADDED_TO_FAVORITES });
  };
  return (
    <NavigationTransparentButton
      iconName={isFavorite ? CustomIconNames.HEART_FILL : CustomIconNames.HEART_OUTLINE}
      accessibilityLabel={AppStrings.screenTitle.FAVORITES}
      aria-selected={isFavorite}
      onPress={toggle}
      style={styles.button}
      testID="favorites"
    />
  );
}

function ShareButton({ product }: { product: ProductModel }) {
  const link = useWhatsAppShareUrl({ productName: product.name, urlKey: product.url_key });
  const city = useCity();
  async function share(): Promise<void> {
    await openExternalLink(link, UNABLE_TO_OPEN_WHATSAPP);
    Analytics.trackProductShare({ product, city });
  }
  return (
    <NavigationTransparentButton
      iconName="logo-whatsapp"
      accessibilityLabel="WhatsApp"
      onPress={() => void share()}
      style={styles.button}
      testID="WhatsappShare"
    />
  );
}

interface TransparentProductHeaderProps {
  product: ProductModel;
  hideFavorite: boolean;
  hideWhatsAppShare: boolean;
}

/** Buttons at the top of the product screen. They stay in place when the customer scrolls. */
export function TransparentProductHeader({ product, hideFavorite, hideWhatsAppShare }: TransparentProductHeaderProps) {
  const navigation = useNavigation();
  const top = useSafeAreaInsets().top + ScreenSpacing.DEFAULT;
  return (
    <View pointerEvents="box-none" style={[styles.row, { top }]}>
      <NavigationTransparentButton
        iconName={CustomIconNames.ARROW_LEFT}
        onPress={navigation.goBack}
        style={styles.button}
        testID="goBack"
      />
      <View style={styles.right}>
        {!hideFavorite && <FavoriteButton product={product} />}
        {!hideWhatsAppShare && <ShareButton product={product} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: ScreenSpacing.DEFAULT,
    right: ScreenSpacing.DEFAULT,
    zIndex: 1,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  right: { flexDirection: 'row', gap: 14 },
  button: { width: 36, height: 36, margin: 0, backgroundColor: colors.overlay.grey },
});
