import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { useTopInsetOnTransparentHeader } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { BACKDROP_COLOR } from '@/design-system/backdrop';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { LazyHTML, plainLinkStyles } from '@/design-system/lazy-html';
import { Modal, type ModalProps } from '@/design-system/modal';
import { showErrorToast } from '@/design-system/toasts';
import { usePrivacyPolicyQuery } from '@/features/account/information-pages';

interface AccountPrivacyPopupProps extends Pick<ModalProps, 'visible' | 'animationType' | 'transparent'> {
  onClose: () => void;
}

/** Modal with the full privacy policy. */
export function AccountPrivacyPopup({ onClose, visible, animationType = 'slide', transparent = true }: AccountPrivacyPopupProps) {
  const top = useTopInsetOnTransparentHeader();
  const { data, isError, isFetching } = usePrivacyPolicyQuery();
  const text = data?.data;
  const hasFailed = isError && !isFetching && !text;
  useEffect(() => {
    if (!hasFailed) return;
    showErrorToast({});
    onClose();
    // oxlint-disable-next-line react/exhaustive-deps -- the parent passes a new `onClose` on every render
  }, [hasFailed]);

  if (!text) return hasFailed ? null : <Spinner />;
  return (
    <Modal visible={visible} animationType={animationType} transparent={transparent} onRequestClose={onClose}>
      <View style={[styles.backdrop, { paddingTop: Math.max(top, ScreenSpacing.DEFAULT) }]} testID="accountPrivacyModal">
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            {AppStrings.account.ACCOUNT_PRIVACY}
          </Text>
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.text}>
            <LazyHTML placeholder={<Spinner />} body={text} tagsStyles={plainLinkStyles} />
          </ScrollView>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={AppStrings.product.CLOSE}
            hitSlop={8}
            onPress={onClose}
            style={styles.close}
            testID="closeButton"
          >
            <Icon name="close-outline" size={24} />
          </Pressable>
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', paddingBottom: ScreenSpacing.DEFAULT, backgroundColor: BACKDROP_COLOR },
  card: { flex: 1, width: '92%', borderRadius: BorderRadius.EXTRA_LARGE, backgroundColor: colors.neutral.white },
  title: { ...typography.title.bold, padding: ScreenSpacing.DEFAULT, textAlign: 'center' },
  text: { paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: LARGE_BUTTON_HEIGHT },
  close: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background.medium,
  },
});
