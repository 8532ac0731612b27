import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import {
  BorderRadius,
  Button,
  ButtonSize,
  CheckBox,
  CustomIconNames,
  FontWeights,
  Icon,
  IconSizes,
  InputField,
  InputTypes,
  RadioButton,
  Text,
  colors,
  typography,
} from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import type { PayableCard } from '@/features/payments/ngenius';

const { NEW_CARD_LABEL, APPLE_PAY_LABEL, PROCEED, SAVE_CARD_SECURELY, CVV } = AppStrings.payment;
const OPENING_MS = 150;
const isCvv = (text: string): boolean => /^[0-9]{3,4}$/.test(text);

export function PaymentSection({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <View>
      {title ? (
        <Text accessibilityRole="header" style={styles.section}>
          {title}
        </Text>
      ) : null}
      <View style={styles.box}>{children}</View>
    </View>
  );
}

interface RowProps {
  icon: string;
  title: string;
  subTitle?: string;
  color?: string;
  /** Whether the payment method is selected. If undefined, the row shows no radio button. */
  isSelected?: boolean;
  onPress?: () => void;
  testID?: string;
}
const MethodRow = ({ icon, title, subTitle, color = colors.accent.secondary, isSelected, onPress, testID }: RowProps) => (
  <Pressable
    accessibilityRole="radio"
    aria-checked={isSelected ?? true}
    onPress={onPress}
    disabled={!onPress}
    style={styles.row}
    testID={testID}
  >
    <Icon name={icon} size={IconSizes.LARGE} color={color} />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      {subTitle ? <Text style={styles.subTitle}>{subTitle}</Text> : null}
    </View>
    {isSelected !== undefined && <RadioButton isActive={isSelected} />}
  </Pressable>
);

const ProceedButton = ({ onPress, disabled = false }: { onPress: () => void; disabled?: boolean }) => (
  <Button size={ButtonSize.LARGE} disableTextTransform title={PROCEED} disabled={disabled} onPress={onPress} testID="proceedButton" />
);

interface SavedCardProps {
  savedCard: PayableCard;
  isOpen: boolean;
  isCvvRequired: boolean;
  /** True for the last card, which has no separator below. */
  isLast: boolean;
  onPress: () => void;
  onProceed: (cvv: string) => void;
}
export function SavedCardPayment({ savedCard, isOpen, isCvvRequired, isLast, onPress, onProceed }: SavedCardProps) {
  const [cvv, setCvv] = useState('');
  return (
    <View style={!isLast && styles.separated}>
      <MethodRow
        icon={CustomIconNames.CARD}
        title={(savedCard.scheme ?? '').toUpperCase()}
        subTitle={savedCard.maskedPan}
        isSelected={isOpen}
        onPress={onPress}
        testID="savedCardPayment"
      />
      {isOpen && (
        <FadeIn duration={OPENING_MS} style={[styles.open, styles.line]}>
          {isCvvRequired && (
            <View style={styles.code}>
              <InputField
                type={InputTypes.FORM}
                value={cvv}
                onChangeText={setCvv}
                placeholder={CVV}
                accessibilityLabel={CVV}
                keyboardType="number-pad"
                secureTextEntry
                autoComplete="cc-csc"
                testID="cvvInput"
              />
            </View>
          )}
          <View style={styles.proceed}>
            <ProceedButton disabled={isCvvRequired && !isCvv(cvv)} onPress={() => onProceed(isCvvRequired ? cvv : '')} />
          </View>
        </FadeIn>
      )}
    </View>
  );
}

interface NewCardProps {
  isOpen: boolean;
  canCollapse: boolean;
  canSaveCard: boolean;
  saveCardByDefault: boolean;
  onPress: () => void;
  onProceed: (shouldSaveCard: boolean) => void;
}
export function NewCardPayment({ isOpen, canCollapse, canSaveCard, saveCardByDefault, onPress, onProceed }: NewCardProps) {
  const [willSaveCard, setWillSaveCard] = useState(saveCardByDefault);
  return (
    <View>
      <MethodRow
        icon={CustomIconNames.CARD}
        title={NEW_CARD_LABEL}
        isSelected={canCollapse ? isOpen : undefined}
        onPress={canCollapse ? onPress : undefined}
        testID="newCardPayment"
      />
      {isOpen && (
        <FadeIn duration={OPENING_MS} style={styles.open}>
          <ProceedButton onPress={() => onProceed(canSaveCard && willSaveCard)} />
          {canSaveCard && (
            <Pressable
              accessibilityRole="checkbox"
              aria-checked={willSaveCard}
              onPress={() => setWillSaveCard(!willSaveCard)}
              style={styles.keep}
              testID="savedCard"
            >
              <CheckBox isActive={willSaveCard} size={22} />
              <Text style={styles.subTitle}>{SAVE_CARD_SECURELY}</Text>
            </Pressable>
          )}
        </FadeIn>
      )}
    </View>
  );
}

export const ApplePayPayment = ({ onPress }: { onPress: () => void }) => (
  <MethodRow icon="logo-apple" color={colors.neutral.black} title={APPLE_PAY_LABEL} onPress={onPress} />
);

const styles = StyleSheet.create({
  section: { ...typography.title.semiBold, marginBottom: 8 },
  box: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE },
  separated: { borderBottomWidth: 1, borderBottomColor: colors.line.light },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.MEDIUM },
  subTitle: { ...typography.body.small, color: colors.gray.dark },
  open: { gap: 12, paddingHorizontal: 12, paddingBottom: 12 },
  line: { flexDirection: 'row', alignItems: 'center' },
  code: { flex: 1 },
  proceed: { flex: 2 },
  keep: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
});
