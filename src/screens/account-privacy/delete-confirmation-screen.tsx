import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { InfoPopup } from '@/design-system/info-popup';
import { runWithLoader } from '@/design-system/loader';
import { TextArea } from '@/design-system/text-area';
import { isFreeTextReason, removeOptional, useDeleteAccountMutation } from '@/features/account/account-privacy';
import { onBackPress } from '@/platform/back-press';
import { useDeleteAccountConfig } from '@/state/app-init';
import { useSetGlobalErrorAtom } from '@/state/global-error';

const { account } = AppStrings;

/** Last step of deleting the account: asks for feedback and a confirmation. */
export function DeleteConfirmationScreen() {
  const navigation = useNavigation();
  const { deleteReason } = useRoute<RouteProp<RouteParams, 'DeleteConfirmationScreen'>>().params;
  const paddingBottom = useBottomInset();
  const texts = useDeleteAccountConfig();
  const page = useRef<ScrollView>(null);
  const [feedback, setFeedback] = useState('');
  const [isPopupOpen, setPopupOpen] = useState(false);
  const [result, setResult] = useState('');
  const { mutateAsync: deleteAccount } = useDeleteAccountMutation();
  const showError = useSetGlobalErrorAtom();

  const mustExplain = isFreeTextReason(deleteReason);
  const adaptLabel = (text: string) => (mustExplain ? removeOptional(text) : text);

  function leave(): void {
    setResult('');
    navigation.navigate('HomeTab', { screen: 'Home' });
    page.current?.scrollTo({ y: 0 });
  }

  async function deleteUserAccount(): Promise<void> {
    setPopupOpen(false);
    // Disable the back button until the server has responded, so that the customer sees the result.
    const removeBackHandler = onBackPress(() => true);
    const [error, response] = await to(runWithLoader(() => deleteAccount({ feedback: feedback.trim(), reasonId: deleteReason.id })));
    removeBackHandler();
    if (error) showError(error);
    else if (response) setResult(response.text ?? '');
    else leave();
  }

  return (
    <ScrollView
      ref={page}
      keyboardShouldPersistTaps="handled"
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      <View>
        <Text accessibilityRole="header" style={styles.title}>
          {deleteReason.reason}
        </Text>
        <Text style={styles.subTitle}>{adaptLabel(texts?.feedback_header || account.DO_YOU_HAVE_FEEDBACK)}</Text>
      </View>
      <TextArea
        placeholder={adaptLabel(texts?.feedback_placeholder || account.SHARE_FEEDBACK)}
        value={feedback}
        onChangeText={setFeedback}
        testID="feedback"
      />
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.FILL}
        title={account.DELETE_ACCOUNT}
        disabled={mustExplain && !feedback.trim()}
        onPress={() => {
          Keyboard.dismiss();
          setPopupOpen(true);
        }}
        testID="subscribeButton"
      />
      <Text style={styles.note}>{texts?.delete_note || account.DELETE_NOTE}</Text>
      <ConfirmationPopup
        visible={isPopupOpen}
        title={account.DELETE_ACCOUNT}
        message={texts?.before_delete_msg}
        okText={account.DELETE_MY_ACCOUNT}
        cancelText={account.DO_NOT_DELETE}
        buttonColor={colors.state.error}
        onClose={() => setPopupOpen(false)}
        onOkPress={() => void deleteUserAccount()}
      />
      <InfoPopup visible={Boolean(result)} title={account.DELETE_ACCOUNT} body={result} okText={account.UNDERSTAND} closePopup={leave} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT },
  title: { ...typography.heading.default },
  subTitle: { ...typography.body.default, color: colors.gray.dark },
  note: { ...typography.body.extraSmall, color: colors.gray.dark },
});
