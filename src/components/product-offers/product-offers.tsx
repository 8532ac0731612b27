/*
 * Shows the offers for a product as small dashed boxes, after a box for the extra discount if
 * there is one. `ProductOffers` gets the offers from `useProductOffers` and lets `limitOffers`
 * decide how many fit. If some are left out, a note goes into the last offer shown, or into the
 * discount box if no offer fits. Styles from an offer's configuration are applied over the local
 * ones.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type TextProps, type ViewProps, type ViewStyle } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { getContainerStyles, getHighlightStyles, getTextStylesFromServer, type FilteredOffer } from '@/core/product-offers';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { useProductOffers } from '@/state/app-init';

import { DashedLine } from '../dashed-line';
import { limitOffers } from './limit-offers';

const { EXTRA_DISCOUNT, EXTRA_DISCOUNT_LABEL, OTHER_OFFERS } = AppStrings.product;

interface Look {
  showTopBorder?: boolean;
  isProductScreen?: boolean;
}

export interface ProductOffersProps extends Look, ViewProps {
  productId: Id;
  categoryIds?: Id[];
  availabilities?: Id[] | null;
  extraDiscount?: number;
  currency?: string;
  /** Maximum number of boxes, including the one for the extra discount; 0 shows all. */
  truncateLimit?: number;
}

interface BoxProps extends Look {
  config?: FilteredOffer['style_config'];
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The dashed line and the border exclude each other: with `showTopBorder`, the box has no border
 * style of its own. Later styles win, so those from `config` can override the border, and `style`
 * can override both.
 */
function Box({ showTopBorder, isProductScreen, config, style, children }: BoxProps) {
  const border = isProductScreen ? styles.onProductPage : styles.onCard;
  return (
    <>
      {showTopBorder && <DashedLine color={config?.border_color} style={styles.topBorder} />}
      <View style={[styles.box, !showTopBorder && border, getContainerStyles(config), style]}>{children}</View>
    </>
  );
}

interface ExtraDiscountProps extends Omit<TextProps, 'style'> {
  discount: number;
  currency?: string;
  isSmall?: boolean;
  /** Style of the container. Other text props are passed to the first line. */
  style?: StyleProp<ViewStyle>;
}

/**
 * The amount is nested in the first text, so both flow as one line and text props such as
 * `numberOfLines` apply to them together. Without a currency, a discount of 20 appears as the bare
 * number.
 */
export function ExtraDiscount({ discount, currency = '', isSmall = false, style, ...props }: ExtraDiscountProps) {
  return (
    <View style={style}>
      <Text style={[styles.text, isSmall && styles.smallText]} {...props}>
        {`${EXTRA_DISCOUNT} `}
        <Text style={[styles.highlight, isSmall && styles.smallText]}>{`${currency}${discount}`}</Text>
      </Text>
      <Text style={styles.label}>{EXTRA_DISCOUNT_LABEL}</Text>
    </View>
  );
}

const Note = () => <Text style={styles.note}>{OTHER_OFFERS}</Text>;

/**
 * `memo` skips a render only if each prop is unchanged. The look is therefore spread into separate
 * flags, because the `look` object itself is new on each render of `ProductOffers`.
 */
const OfferBox = memo(function OfferBox({ offer, hasNote, ...look }: Look & { offer: FilteredOffer; hasNote: boolean }) {
  const { offerParts, text, style_config: config = {} } = offer;
  // An empty `offerParts` array counts as missing, so `text` is used instead. An offer with
  // neither gets no box.
  if (!offerParts?.length && !text) return null;
  // The styles from the server come last, so they can override the small font size that goes with
  // `showTopBorder`. Parts without a highlight use the same style as the surrounding text.
  const textStyle = [styles.text, look.showTopBorder && styles.smallText, getTextStylesFromServer(config)];
  return (
    <Box {...look} config={config}>
      <Text numberOfLines={1} style={textStyle}>
        {offerParts?.length
          ? offerParts.map((part, position) => (
              <Text key={position} style={part.shouldHighlight ? [styles.highlight, getHighlightStyles(config)] : textStyle}>
                {part.text}
              </Text>
            ))
          : text}
      </Text>
      {hasNote && <Note />}
    </Box>
  );
});

/** The offers for a product, as small boxes. */
export function ProductOffers({
  productId,
  categoryIds = NO_IDS,
  availabilities,
  extraDiscount = 0,
  currency = '',
  truncateLimit = 1,
  showTopBorder,
  isProductScreen = false,
  ...props
}: ProductOffersProps) {
  const offers = useProductOffers({ productId, categoryIds, availabilities });
  const hasExtraDiscount = extraDiscount > 0;
  // With the default limit of 1, two offers and an extra discount, `shown` is empty and
  // `hasOthers` is true, so the discount box carries the note. Without the discount, the first
  // offer is shown and carries it.
  const { shown, hasOthers } = limitOffers(offers, truncateLimit, hasExtraDiscount);
  // An extra discount alone is enough to render. Null instead of an empty view keeps the caller's
  // `style`, such as a margin, from leaving a gap.
  if (!offers.length && !hasExtraDiscount) return null;

  const look = { showTopBorder, isProductScreen };
  return (
    <View {...props}>
      {hasExtraDiscount && (
        <Box {...look} style={!showTopBorder && styles.tight}>
          <ExtraDiscount discount={extraDiscount} currency={currency} isSmall={showTopBorder} />
          {hasOthers && !shown.length && <Note />}
        </Box>
      )}
      {shown.map((offer, position) => (
        <OfferBox key={String(offer.rule_id ?? position)} offer={offer} hasNote={hasOthers && position === shown.length - 1} {...look} />
      ))}
    </View>
  );
}

/**
 * Shared default for `categoryIds`. A literal `[]` in the parameters would be a new array on each
 * render, and so a changed argument for `useProductOffers`.
 */
const NO_IDS: Id[] = [];

const styles = StyleSheet.create({
  box: { paddingHorizontal: 6, paddingVertical: 4, borderStyle: 'dashed', backgroundColor: colors.background.offers_pink },
  onCard: { marginTop: 4, borderWidth: 1, borderColor: colors.extras.light_pink, borderRadius: BorderRadius.LARGE },
  onProductPage: { marginBottom: 8, borderWidth: 1, borderColor: colors.extras.light_pink, borderRadius: BorderRadius.SMALL },
  topBorder: { marginTop: 4 },
  tight: { paddingVertical: 2 },
  text: { ...typography.body.small, color: colors.neutral.black },
  smallText: { fontSize: 11 },
  highlight: { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.extras.highlight },
  label: { ...typography.body.extraSmall, lineHeight: 10, color: colors.gray.medium },
  note: { ...typography.body.extraSmall, color: colors.gray.dark },
});
