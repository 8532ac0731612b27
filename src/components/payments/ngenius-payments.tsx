import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppStrings } from '@/core/app-strings';
import { PaymentMethods } from '@/core/constants';
import { trimPriceZeros } from '@/core/product-service';
import type { Id } from '@/core/records/server-values';
import { staticFile } from '@/core/static-files';
import { BackButton, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { Image } from '@/design-system/image';
import { Modal } from '@/design-system/modal';
import { useSetStatusBarColor } from '@/design-system/status-bar-color';
import { cancelNgenius, payWithNgenius, useGetNgeniusConfigAtom, type NgeniusPayload } from '@/features/payments/ngenius';
import { useCurrency } from '@/state/app-init';

import { ApplePayPayment, NewCardPayment, PaymentSection, SavedCardPayment } from './ngenius-methods';

const { PAYMENT_METHODS, AMOUNT_TO_PAY, SAVED_METHOD_TITLE, PAYMENT_SECURED_BY } = AppStrings.payment;
const NETWORK = staticFile('images/mobile/icons/payment-network.png');
const CARD_BRANDS = staticFile('images/mobile/icons/card-brands.png');

function proceed(choice: Parameters<typeof payWithNgenius>[0]): void {
  Keyboard.dismiss();
  payWithNgenius(choice);
}

function Methods({ data }: { data: NgeniusPayload }) {
  const { applePayConfig } = data;
  const cards = data.isSavedCardFeatureEnabled ? (data.savedCards ?? []) : [];
  const hasCards = cards.length > 0;
  const [selected, setSelected] = useState<Id>(hasCards ? '' : PaymentMethods.NEW_CARD);
  return (
    <>
      {hasCards && (
        <>
          <PaymentSection title={SAVED_METHOD_TITLE}>
            {cards.map((card, index) => (
              <SavedCardPayment
                key={card.id}
                savedCard={card}
                isOpen={selected === card.id}
                isCvvRequired={data.isCvvRequired ?? true}
                isLast={index === cards.length - 1}
                onPress={() => setSelected(card.id)}
                onProceed={(cvv) => proceed({ type: PaymentMethods.SAVED_CARD, savedCard: { id: card.id, cvv } })}
              />
            ))}
          </PaymentSection>
          <View style={styles.divider}>
            <View style={styles.line} />
            <Text style={styles.or}>Or</Text>
            <View style={styles.line} />
          </View>
        </>
      )}
      {data.isApplePayEnabled && applePayConfig && (
        <PaymentSection>
          <ApplePayPayment onPress={() => proceed({ type: PaymentMethods.APPLE_PAY, payload: applePayConfig })} />
        </PaymentSection>
      )}
      <PaymentSection>
        <NewCardPayment
          isOpen={selected === PaymentMethods.NEW_CARD}
          canCollapse={hasCards}
          canSaveCard={Boolean(data.isSavedCardFeatureEnabled)}
          saveCardByDefault={Boolean(data.saveCardbyDefault)}
          onPress={() => setSelected(PaymentMethods.NEW_CARD)}
          onProceed={(shouldSaveCard) => proceed({ type: PaymentMethods.NEW_CARD, shouldSaveCard })}
        />
      </PaymentSection>
    </>
  );
}

function PaymentPage({ sid, data }: { sid: string; data: NgeniusPayload }) {
  const currency = useCurrency();
  const { top } = useSafeAreaInsets();
  const { setPrimaryStatusBarColor, setDefaultStatusBarColor } = useSetStatusBarColor();
  useEffect(() => {
    setPrimaryStatusBarColor();
    return setDefaultStatusBarColor;
  }, [setPrimaryStatusBarColor, setDefaultStatusBarColor]);
  return (
    <Modal visible animationType="fade" onRequestClose={cancelNgenius}>
      <View style={styles.page}>
        <View style={[styles.header, { paddingTop: top + ScreenSpacing.DEFAULT }]}>
          <BackButton color={colors.neutral.white} goBack={cancelNgenius} />
          <Text accessibilityRole="header" style={styles.title}>
            {PAYMENT_METHODS}
          </Text>
        </View>
        {data.amount ? (
          <View style={styles.amount}>
            <Text style={styles.label}>{AMOUNT_TO_PAY}</Text>
            <Text style={styles.sum}>{`${currency}${trimPriceZeros(data.amount)}`}</Text>
          </View>
        ) : null}
        <FormPage>
          <View style={styles.methods}>
            <Methods key={sid} data={data} />
            <View style={styles.trust}>
              <Text style={styles.label}>{PAYMENT_SECURED_BY}</Text>
              <Image source={{ uri: NETWORK }} contentFit="contain" style={styles.network} />
              <Image source={{ uri: CARD_BRANDS }} contentFit="contain" style={styles.brands} />
            </View>
          </View>
        </FormPage>
      </View>
      <FullScreenLoader />
    </Modal>
  );
}

/** The card selection: lets the customer pay with a saved card, a new card or Apple Pay. Covers the screen that has started the payment. */
export function NgeniusPayments() {
  const isInFront = useIsFocused();
  const payment = useGetNgeniusConfigAtom();
  // The screen unmounts when the customer signs out in another window. A payment left open would block back navigation forever.
  useEffect(() => cancelNgenius, []);
  return payment && isInFront ? <PaymentPage {...payment} /> : null;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.accent.primary },
  title: { ...typography.title.bold, color: colors.neutral.white },
  amount: { padding: ScreenSpacing.DEFAULT, backgroundColor: colors.background.light },
  label: { ...typography.body.small, color: colors.gray.dark },
  sum: { ...typography.price.large },
  methods: { gap: ScreenSpacing.DEFAULT },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1, backgroundColor: colors.line.light },
  or: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.gray.medium },
  trust: { alignItems: 'center', gap: 8 },
  network: { width: 120, height: 34 },
  brands: { width: 180, height: 34 },
});
