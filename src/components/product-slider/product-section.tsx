/*
 * Frames a row or grid of products with a background, a header and a link to the full list.
 * `useViewAll` turns the configured target into a function or null, and it is exported so that
 * other elements can open the same list. `hasBackground` is shared too: it decides on the padding
 * here and lets a caller adapt its cards. The countdown, the link and the express slot depend on
 * `showSliderHeader`, while the title and the children do not.
 */
import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { getIsExpressCategory } from '@/core/app-data-model';
import type { Amount, Id } from '@/core/records/server-values';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { LinearGradient } from '@/design-system/linear-gradient';
import { isValidHexColor } from '@/design-system/tokens';
import { useCategories } from '@/state/categories';

import { CountDownTimer } from '../countdown/countdown-timer';
import { FactoryExpressSlotInfo } from './factory-express-slot-info';
import { ViewAll } from './view-all';

interface SectionBackground {
  backgroundColor?: string;
  backgroundImage?: string;
  backgroundGradient?: {
    start_color?: string;
    end_color?: string;
    start_coordinate?: { x: number; y: number };
    end_coordinate?: { x: number; y: number };
  };
}

/** Target of "View All": the category if the delivery location has it, otherwise a list of special products. */
export interface ViewAllTarget {
  category?: Id;
  specialProductsKey?: string;
  analyticsOrigin?: string;
  analyticsSearchKey?: string;
}

export interface ProductSectionProps extends SectionBackground, ViewAllTarget {
  title?: string;
  titleColor?: string;
  canShowViewAll?: boolean;
  /** If false, the header contains only the title. */
  showSliderHeader?: boolean;
  flashTimer?: { timerStartTime?: string; timerDuration?: Amount };
  hideFactoryExpress?: boolean;
  children: ReactNode;
}

/**
 * White counts as no background, so such a section gets no extra padding. The comparison is with
 * the exact string of the design token; white in another notation counts as a background.
 */
export const hasBackground = ({ backgroundColor, backgroundImage, backgroundGradient }: SectionBackground): boolean =>
  Boolean((backgroundColor && backgroundColor !== colors.neutral.white) || backgroundImage || backgroundGradient);

/** Returns a function that opens the full list. Returns null if there is no such list, e.g. if the location doesn't have the category. */
export function useViewAll({ category, specialProductsKey, analyticsOrigin, analyticsSearchKey }: ViewAllTarget): (() => void) | null {
  const navigation = useNavigation();
  // The category ID of a widget may be a number while the ID in the list of categories is a string.
  const listed = useCategories().find(({ id }) => String(id) === String(category))?.id;
  // The express category is accepted without being in the list. Any other category takes its ID
  // from the list, e.g. 4 becomes '4', and is undefined if the list doesn't contain it.
  const categoryId = getIsExpressCategory(category) ? category : listed;
  // Null lets the caller know before a tap that there is nothing to open: `ViewAllLink` then
  // renders nothing.
  if (!categoryId && !specialProductsKey) return null;
  return () => {
    if (categoryId) navigation.navigate('Products', { categoryId, analyticsOrigin, analyticsSearchKey });
    else if (specialProductsKey) {
      // The analytics origin is built from the key here, so the caller's `analyticsOrigin` applies
      // only to the category list.
      navigation.navigate('SpecialProducts', {
        key: specialProductsKey,
        analyticsOrigin: Analytics.generateAddToCartOrigin({ source: 'widget', value: specialProductsKey }),
      });
    }
  };
}

/**
 * Chooses between a gradient and a plain view. `band` follows `box` in the styles, so its bottom
 * margin replaces the one of `box`.
 */
function Background({ children, ...background }: SectionBackground & { children: ReactNode }) {
  const { backgroundColor, backgroundImage, backgroundGradient: gradient } = background;
  const box = [styles.box, hasBackground(background) && styles.band];
  // Both colors have to be valid. Otherwise the plain view below is used, with `backgroundColor`
  // and `backgroundImage`, which a valid gradient replaces.
  if (isValidHexColor(gradient?.start_color) && isValidHexColor(gradient.end_color)) {
    return (
      <LinearGradient
        colors={[gradient.start_color, gradient.end_color]}
        start={gradient.start_coordinate}
        end={gradient.end_coordinate}
        style={box}
      >
        {children}
      </LinearGradient>
    );
  }
  // The image comes before the children and is positioned absolutely, so the content is drawn over
  // it and alone determines the height.
  return (
    <View style={[box, backgroundColor ? { backgroundColor } : null]}>
      {backgroundImage && <Image source={{ uri: backgroundImage }} style={StyleSheet.absoluteFill} />}
      {children}
    </View>
  );
}

/**
 * A component of its own, because a hook can't be called behind a condition. This way the
 * categories are read only in sections that may show the link.
 */
function ViewAllLink(target: ViewAllTarget) {
  const viewAll = useViewAll(target);
  return viewAll && <ViewAll onPress={viewAll} testID="viewAll" />;
}

/** Frame of a row or grid of products: background, title, countdown of a flash sale, and "View All". */
export function ProductSection({
  title = '',
  titleColor = colors.neutral.black,
  canShowViewAll = false,
  showSliderHeader = false,
  flashTimer,
  hideFactoryExpress = false,
  children,
  ...rest
}: ProductSectionProps) {
  const heading = title !== '' && (
    <Text accessibilityRole="header" style={[styles.title, { color: titleColor }]}>
      {title}
    </Text>
  );
  // The empty `space` view takes the free width of the header, so "View All" stays at the end of
  // the row even without a title.
  return (
    <Background backgroundColor={rest.backgroundColor} backgroundImage={rest.backgroundImage} backgroundGradient={rest.backgroundGradient}>
      <View style={styles.header}>
        {heading}
        {showSliderHeader && flashTimer && <CountDownTimer startTime={flashTimer.timerStartTime} duration={flashTimer.timerDuration} />}
        <View style={styles.space} />
        {showSliderHeader && canShowViewAll && <ViewAllLink {...rest} />}
      </View>
      {showSliderHeader && !hideFactoryExpress && <FactoryExpressSlotInfo />}
      {children}
    </Background>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', marginBottom: ScreenSpacing.SMALL },
  band: { paddingVertical: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: ScreenSpacing.DEFAULT },
  title: { ...typography.title.bold, flexShrink: 1, marginRight: ScreenSpacing.DEFAULT },
  space: { flex: 1 },
});
