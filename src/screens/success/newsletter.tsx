import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { BorderRadius, Button, ButtonSize, ButtonTypes, Popup, Text, colors, typography } from '@/design-system';
import { runWithLoader } from '@/design-system/loader';
import { TextInput } from '@/design-system/text-input';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { isValidEmail } from '@/features/account/contact-rules';
import { subscribeToNewsLetterMutation } from '@/features/orders/surveys';
import { useIsSubscribedToNewsLetter, useNewsLetterSubscriptionTitle } from '@/state/customer';
import { runMutation } from '@/state/query-client';

const { NEWS_LETTER_POPUP_TITLE, SUBSCRIBE } = AppStrings.orderRetry;

interface NewsLetterPopupProps {
  visible: boolean;
  onClose: () => void;
  email?: string;
  onChangeText: (text: string) => void;
  onSubscribePress: () => void;
}

const NewsLetterPopup = ({ visible, onClose, email = '', onChangeText, onSubscribePress }: NewsLetterPopupProps) => (
  <Popup
    visible={visible}
    onClose={onClose}
    title={null}
    body={
      <View style={styles.body}>
        <Text style={styles.text}>{NEWS_LETTER_POPUP_TITLE}</Text>
        <TextInput
          accessibilityLabel="Email"
          keyboardType="email-address"
          autoCapitalize="none"
          value={email}
          onChangeText={onChangeText}
          style={styles.field}
          testID="emailInput"
        />
      </View>
    }
    footer={
      <View style={styles.buttons}>
        <View style={styles.button}>
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            accentColor={colors.gray.medium}
            title={AppStrings.account.CANCEL}
            onPress={onClose}
            testID="closeButton"
          />
        </View>
        <View style={styles.button}>
          <Button size={ButtonSize.LARGE} title={SUBSCRIBE} onPress={onSubscribePress} testID="subscribeButton" />
        </View>
      </View>
    }
  />
);

/** Button to subscribe to the newsletter, hidden for existing subscribers. */
export function NewsletterButton({ firstEmail }: { firstEmail: string }) {
  const isSubscribed = useIsSubscribedToNewsLetter();
  const title = useNewsLetterSubscriptionTitle();
  const [email, setEmail] = useState(firstEmail);
  const [isOpen, setOpen] = useState(false);
  if (Number(isSubscribed) || typeof title !== 'string') return null;

  async function subscribeToNewsLetter(): Promise<void> {
    if (!isValidEmail(email)) return showInfoToast({ message: AppStrings.register.EMAIL_IS_INCORRECT });
    setOpen(false);
    const [error, response] = await to(runWithLoader(() => runMutation(subscribeToNewsLetterMutation, { email })));
    if (error) showErrorToast({ error });
    else showInfoToast({ message: response.text, options: { displayTime: 2000 } });
  }
  return (
    <>
      <Button size={ButtonSize.LARGE} title={title} onPress={() => setOpen(true)} testID="newsLetterButton" />
      <NewsLetterPopup
        visible={isOpen}
        onClose={() => setOpen(false)}
        email={email}
        onChangeText={setEmail}
        onSubscribePress={() => void subscribeToNewsLetter()}
      />
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 16, marginBottom: 16 },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark },
  field: {
    ...typography.body.default,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
    color: colors.neutral.black,
  },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { width: '48%' },
});
