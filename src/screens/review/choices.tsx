import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { trimPriceZeros } from '@/core/product-service';
import { staticFile } from '@/core/static-files';
import {
  BorderRadius,
  Button,
  ButtonSize,
  ButtonTypes,
  CheckBox,
  FontWeights,
  Icon,
  IconSizes,
  RadioButton,
  Text,
  colors,
  typography,
} from '@/design-system';
import { Image } from '@/design-system/image';
import { InfoPopup } from '@/design-system/info-popup';
import type { MiscItem } from '@/features/checkout/order-review-model';
import type { PaymentMethod } from '@/features/checkout/payment-methods';
import type { StoreCredits } from '@/features/checkout/store-credit';
import { useCurrency } from '@/state/app-init';

const { PAY, PAID, USING, BALANCE, APPLY, REMOVE, KELCOIN } = AppStrings.orderReview;
const COIN = staticFile('images/mobile/icons/k-coin-40x40.png');

/** Checkbox to add a small extra product to the order. */
export function MiscItems({ item, onToggle }: { item: MiscItem; onToggle: (item: MiscItem) => void }) {
  const currency = useCurrency();
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={item.isAdded}
      onPress={() => onToggle(item)}
      style={[styles.row, styles.wrapping]}
    >
      <View style={styles.addOn}>
        <Image source={{ uri: item.logo }} contentFit="contain" style={styles.logo} />
        <Text style={[styles.label, styles.addOnLabel]}>{item.label}</Text>
      </View>
      <View style={styles.addOnPrice}>
        <Text style={styles.price}>{`+ ${currency}${trimPriceZeros(item.price)}`}</Text>
        <RadioButton isActive={item.isAdded} />
      </View>
    </Pressable>
  );
}

interface WalletProps {
  wallet: NonNullable<StoreCredits['kelcoin']>;
  onApply: () => void;
  onRemove: () => void;
}

/** Shows how much of the order the wallet pays or could pay, and the button to apply or remove the wallet. */
export function ApplyKelcoin({ wallet, onApply, onRemove }: WalletProps) {
  const currency = useCurrency();
  const [isOpen, setOpen] = useState(false);
  const { kelcoin_applicable: applicable, kelcoin_available: balance, label = KELCOIN, value, tnc = '' } = wallet;
  const isApplied = Number(value) !== 0;
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text
          style={[styles.wallet, !isApplied && styles.offer]}
        >{`${isApplied ? PAID : PAY} ${currency}${applicable} ${USING} ${label}`}</Text>
        <View style={styles.balance}>
          <Text style={styles.balanceText}>{`${BALANCE}:`}</Text>
          <Image source={{ uri: COIN }} contentFit="contain" style={styles.coin} />
          <Text style={styles.amount}>{balance}</Text>
          {isApplied && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={AppStrings.orderReview.TNC}
              hitSlop={14}
              onPress={() => setOpen(true)}
              testID="termsButton"
            >
              <Icon name="information-circle" size={IconSizes.MEDIUM} color={colors.gray.dark} />
            </Pressable>
          )}
        </View>
      </View>
      <Button
        size={ButtonSize.SMALL}
        type={isApplied ? ButtonTypes.OUTLINE : ButtonTypes.FILL}
        accentColor={isApplied ? colors.gray.medium : colors.accent.secondary}
        title={isApplied ? REMOVE : APPLY}
        titleStyle={styles.capitalised}
        containerStyle={styles.button}
        onPress={isApplied ? onRemove : onApply}
        testID={isApplied ? 'removeButton' : 'applyButton'}
      />
      <InfoPopup
        visible={isOpen && tnc !== ''}
        title={AppStrings.kelcoin.T_N_C_KELCOIN}
        body={tnc}
        showInWebView
        addBodyPadding
        width={90}
        okText={AppStrings.product.CLOSE}
        closePopup={() => setOpen(false)}
      />
    </View>
  );
}

interface GiftProps {
  label: string;
  isGift: boolean;
  onChange: (isGift: boolean) => void;
}
export function GiftRow({ label, isGift, onChange }: GiftProps) {
  return (
    <Pressable accessibilityRole="checkbox" aria-checked={isGift} onPress={() => onChange(!isGift)} style={styles.row} testID="giftOrder">
      <CheckBox isActive={isGift} />
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

interface PaymentOptionProps {
  method: PaymentMethod;
  isSelected: boolean;
  onSelect: (method: PaymentMethod) => void;
}
export function PaymentOption({ method, isSelected, onSelect }: PaymentOptionProps) {
  const { name = '', note } = method;
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={() => onSelect(method)}
      style={[styles.payment, isSelected && styles.selected]}
      testID={`paymentMethod-${name}`}
    >
      <View style={[styles.texts, styles.paymentTexts]}>
        <Text style={styles.method}>{name}</Text>
        {note ? <Text style={styles.note}>{note}</Text> : null}
      </View>
      <RadioButton isActive={isSelected} />
    </Pressable>
  );
}

export const Heading = ({ children }: { children: ReactNode }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {children}
  </Text>
);

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  // Moves the price below the name if they don't fit side by side, for example on a zoomed web page.
  wrapping: { flexWrap: 'wrap' },
  addOn: { flex: 1, minWidth: 130, flexDirection: 'row', alignItems: 'center', gap: 12 },
  addOnLabel: { maxWidth: '70%' },
  addOnPrice: { flexDirection: 'row', alignItems: 'center', gap: 12, marginLeft: 'auto' },
  logo: { width: 40, height: 40 },
  label: { ...typography.title.semiBold, flex: 1, fontWeight: FontWeights.REGULAR, color: colors.gray.extraDark },
  price: { ...typography.title.semiBold, color: colors.gray.extraDark },
  texts: { flex: 1, gap: 4 },
  wallet: { ...typography.body.default, fontWeight: FontWeights.BOLD },
  offer: { color: colors.accent.primary },
  balance: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  balanceText: { ...typography.body.default, color: colors.gray.extraDark },
  coin: { width: 20, height: 20 },
  amount: { ...typography.title.bold, fontSize: 14, color: colors.accent.secondary },
  button: { minWidth: 108, borderRadius: BorderRadius.LARGE },
  capitalised: { textTransform: 'capitalize' },
  payment: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginTop: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.line.light,
    borderRadius: BorderRadius.LARGE,
  },
  selected: { backgroundColor: colors.background.lightGreen },
  paymentTexts: { maxWidth: '75%' },
  method: { ...typography.body.default, color: colors.gray.extraDark },
  note: { ...typography.body.small, color: colors.gray.medium },
  heading: { ...typography.title.semiBold, color: colors.neutral.black },
});
