import { ScrollView, StyleSheet, View, type ModalProps } from 'react-native';

import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { ServerHTML } from '@/components/server-html';
import { useTopInsetOnTransparentHeader } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Modal } from '@/design-system/modal';

interface RecipeTermsAndConditionPopupProps {
  terms: string;
  onClose: () => void;
  animationType?: ModalProps['animationType'];
  transparent?: boolean;
}

export function RecipeTermsAndConditionPopup({
  terms,
  onClose,
  animationType = 'slide',
  transparent = true,
}: RecipeTermsAndConditionPopupProps) {
  const top = useTopInsetOnTransparentHeader();
  return (
    <Modal visible animationType={animationType} transparent={transparent} onRequestClose={onClose} testID="recipeDetailsModal">
      <View style={styles.backdrop}>
        <View style={[styles.card, { marginTop: top }]}>
          <Text accessibilityRole="header" style={styles.title}>
            {AppStrings.recipe.TERMS_AND_CONDITION}
          </Text>
          <ScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false}>
            <ServerHTML body={`<div>${terms}</div>`} enableProperListFormatting />
          </ScrollView>
          <View style={styles.close}>
            <NavigationTransparentButton iconName="close-outline" iconSize={24} onPress={onClose} testID="closeButton" />
          </View>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.overlay.caption },
  card: {
    width: '95%',
    height: '95%',
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.neutral.white,
  },
  title: { ...typography.title.bold, marginRight: 44, marginBottom: ScreenSpacing.DEFAULT },
  close: { position: 'absolute', top: 4, right: 4 },
});
