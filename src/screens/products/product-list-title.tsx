import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useTopInsetOnTransparentHeader } from '@/components/top-inset';
import { CORLANE_MARKET, DEAL_OF_THE_DAY, getIsExpressCategory } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { DropDown, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { Modal } from '@/design-system/modal';
import { useCategoryById } from '@/features/catalogue/category-list';
import { useCategories } from '@/state/categories';

const { products: texts } = AppStrings;

interface CategoriesDropDownProps {
  selectedId: Id;
  visible: boolean;
  onBackdropPress: () => void;
}

/** Dropdown to switch to another category. */
function CategoriesDropDown({ selectedId, visible, onBackdropPress }: CategoriesDropDownProps) {
  const navigation = useNavigation();
  const top = useTopInsetOnTransparentHeader();
  const entries = useCategories().filter(({ active, isKlvd }) => active && !isKlvd);
  if (!visible) return null;
  return (
    <Modal visible transparent onRequestClose={onBackdropPress}>
      <Pressable accessible={false} onPress={onBackdropPress} style={styles.backdrop} testID="backDropPress" />
      <View pointerEvents="box-none" style={[styles.box, { top }]}>
        <DropDown
          data={entries.map(({ id, label = '' }) => ({ id, name: label }))}
          selectedItemId={selectedId}
          onItemPress={({ id }) => {
            navigation.navigate('Products', { categoryId: id, subCategoryId: '' });
            onBackdropPress();
          }}
        />
      </View>
    </Modal>
  );
}

/**
 * Header title with the name of the category. A tap opens a dropdown to switch the category, except in special lists
 * such as express products. In Corlane Market, the title is a link to the previous screen.
 */
export function ProductScreenHeaderComponent({ categoryId }: { categoryId: Id }) {
  const navigation = useNavigation();
  const [isOpen, setOpen] = useState(false);
  const category = useCategoryById(categoryId);
  const isExpress = getIsExpressCategory(categoryId);
  const title = isExpress ? texts.EXPRESS_PRODUCTS : (category?.label ?? '');

  if (category?.id === CORLANE_MARKET) {
    return (
      <Pressable accessibilityRole="button" hitSlop={12} onPress={navigation.goBack} testID="goBack">
        <Text style={[styles.title, styles.back]}>{texts.BACK_TO_KLV}</Text>
      </Pressable>
    );
  }
  const hasDropDown = !isExpress && !category?.isKlvd && category?.id !== DEAL_OF_THE_DAY;
  return (
    <>
      <Pressable
        disabled={!hasDropDown}
        accessibilityRole={hasDropDown ? 'button' : 'header'}
        accessibilityLabel={title || texts.CATEGORIES}
        hitSlop={12}
        onPress={() => setOpen(true)}
        style={styles.row}
        testID="categoryDropdown"
      >
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {hasDropDown && title !== '' && <Icon name="chevron-down-outline" size={20} color={colors.neutral.black} />}
      </Pressable>
      {hasDropDown && <CategoriesDropDown selectedId={category?.id ?? ''} visible={isOpen} onBackdropPress={() => setOpen(false)} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  title: { ...typography.title.semiBold, fontWeight: FontWeights.MEDIUM },
  back: { color: colors.accent.primary },
  backdrop: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, backgroundColor: colors.overlay.caption },
  box: { position: 'absolute', left: '20%', right: '20%', marginTop: '10%' },
});
