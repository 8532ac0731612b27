/*
 * Shows a product's name, details and HTML texts in a bottom sheet. The parent owns the product
 * data and clears it in `onClose`; the sheet itself remembers only the selected tab. From the
 * data, getTabs builds the tabs, and DescriptionTabs decides how to present them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import type { Tab } from '@/design-system/tabs';

import { ProductTagList } from '../product-card/product-tag';
import { DescriptionTabs, WebViewTab } from './description-tabs';
import type { ProductDescription } from './product-description';
import { SpiceLevel } from './spice-level';

/**
 * Kept outside the component so that the sheet receives the same array on every render.
 */
const SNAP_POINTS = ['80%'];
const { ABOUT, COOKING_INSTRUCTIONS } = AppStrings.product;

/**
 * A missing or empty text gives no tab, so the result can have zero, one or two entries. The ids
 * are what the sheet stores as its selected tab, so they have to stay the same from product to
 * product.
 */
function getTabs({ description, cookingInstruction }: ProductDescription): Tab[] {
  return [
    ...(description ? [{ id: 'tab-1-About-description', name: ABOUT, component: <WebViewTab body={`<div>${description}</div>`} /> }] : []),
    ...(cookingInstruction
      ? [{ id: 'tab-2-Cooking-Instructions-description', name: COOKING_INSTRUCTIONS, component: <WebViewTab body={cookingInstruction} /> }]
      : []),
  ];
}

interface DescriptionProps {
  product: ProductDescription;
  activeTab: Tab['id'] | undefined;
  onTabChange: (id: Tab['id']) => void;
}

/**
 * `selected` holds the active tab and its change handler, which go on to the tabs unchanged.
 */
function Description({ product, ...selected }: DescriptionProps) {
  const paddingBottom = useBottomInset();
  // The optional texts use a ternary with null, because an empty string from `&&` would become a
  // bare string inside a View, which React Native doesn't allow.
  return (
    <View style={[styles.content, { paddingBottom }]}>
      <Text accessibilityRole="header" style={styles.name}>
        {product.name}
      </Text>
      {product.secondaryLabel ? <Text style={styles.detail}>{product.secondaryLabel}</Text> : null}
      {product.size ? <Text style={styles.detail}>{product.size}</Text> : null}
      <SpiceLevel level={product.spiceLevel} />
      <ProductTagList tags={product.subTitle} />
      <View style={styles.tabs}>
        <DescriptionTabs tabs={getTabs(product)} {...selected} />
      </View>
    </View>
  );
}

/** Bottom sheet with the description of a product, open while `descriptionData` is set. It keeps the selected tab for the next product. */
export function DescriptionSheet({ descriptionData, onClose }: { descriptionData: ProductDescription | null; onClose: () => void }) {
  // Kept here and not in Description, which unmounts when the data becomes null and would lose the
  // choice. It is undefined until a tab is selected.
  const [activeTab, setActiveTab] = useState<Tab['id']>();
  return (
    <AppSheet isOpen={descriptionData !== null} onClose={onClose} snapPoints={SNAP_POINTS} dimsByHeight>
      {descriptionData && <Description product={descriptionData} activeTab={activeTab} onTabChange={setActiveTab} />}
    </AppSheet>
  );
}

const styles = StyleSheet.create({
  content: { padding: ScreenSpacing.DEFAULT },
  name: { ...typography.title.bold },
  detail: { ...typography.body.default, color: colors.gray.dark },
  tabs: { marginTop: ScreenSpacing.SMALL },
});
