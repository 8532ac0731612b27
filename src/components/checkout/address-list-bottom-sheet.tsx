/*
 * Lets the customer choose, add, edit or delete a delivery address during checkout, while the
 * parent owns both the visibility and the selection. The saved addresses come from a state hook;
 * selecting and adding are logged here and then handed to the parent's callbacks. The only local
 * state is `managed`, the address whose actions modal is open. A row's menu button sets it, and
 * closing the modal, choosing edit or delete, or hiding the sheet clears it.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { BorderRadius, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useCheckoutSavedAddresses } from '@/state/addresses';

import { AddressActionsModal } from './address-actions-modal';
import { AddressListItem } from './address-list-item';

const { CLOSE, SELECT_DELIVERY_LOCATION, ADD_NEW_ADDRESS, SAVED_ADDRESSES, NO_ADDRESS } = AppStrings.address;
/**
 * Kept outside the component so that the sheet gets the same array on each render.
 */
const SNAP_POINTS = ['55%', '95%'];
const FLOW = { flow: 'checkout' } as const;

interface Props {
  visible: boolean;
  /**
   * If this is absent or isn't among the saved addresses, no row is marked as selected and
   * analytics gets null as the current address.
   */
  selectedAddressId?: string;
  onClose: () => void;
  /**
   * Selecting a row doesn't call `onClose`, so the parent has to set `visible` to false if the
   * sheet should close afterwards.
   */
  onSelectAddress: (address: AddressModel) => void;
  onAddNewAddress: () => void;
  onEditAddress: (address: AddressModel) => void;
  onDeleteAddress: (address: AddressModel) => void;
}

/** Bottom sheet to select the delivery address of the order, and to add, edit or delete addresses. */
export function AddressListBottomSheet({
  visible,
  selectedAddressId,
  onClose,
  onSelectAddress,
  onAddNewAddress,
  onEditAddress,
  onDeleteAddress,
}: Props) {
  const addresses = useCheckoutSavedAddresses();
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  // The address whose actions modal is open, or null while that modal is closed.
  const [managed, setManaged] = useState<AddressModel | null>(null);
  // Clears the managed address during render, so React renders again before it shows the modal
  // without its sheet. The check on `managed` ends the cycle: hidden with an address set becomes
  // hidden with null, and the condition is then false.
  if (!visible && managed) setManaged(null);
  const current = addresses.find(({ entity_id }) => entity_id === selectedAddressId) ?? null;
  const { addressBottomSheet, checkout } = Analytics.onboarding;

  // Depends on `visible` alone, so a change of the address list or selection while the sheet is
  // open doesn't log another view. The event carries the address that was selected when the sheet
  // opened.
  useEffect(() => {
    if (visible) addressBottomSheet.trackViewBottomSheet({ address: current, ...FLOW });
    // oxlint-disable-next-line react/exhaustive-deps -- log one event each time the sheet opens
  }, [visible]);

  // `current` comes from this render, so it is still the old selection when the event is logged.
  // With A selected, a tap on B logs B as current and A as previous; a tap on A logs A as both.
  function select(address: AddressModel): void {
    addressBottomSheet.trackAddressSelect(FLOW);
    checkout.trackCheckoutSelectAddress({ currentAddress: address, previousAddress: current });
    onSelectAddress(address);
  }
  function add(): void {
    checkout.trackCheckoutAddNewAddress({ address: null });
    onAddNewAddress();
  }
  // Wraps a parent callback so that the actions modal closes before the callback runs. The address
  // arrives as an argument, so clearing `managed` first doesn't lose it.
  const closeActionsAnd = (action: (address: AddressModel) => void) => (address: AddressModel) => {
    setManaged(null);
    action(address);
  };

  return (
    <>
      <AppSheet
        isOpen={visible}
        onClose={onClose}
        snapPoints={SNAP_POINTS}
        hasCloseButton={false}
        backgroundColor={colors.background.grey}
        radius={10}
        header={
          <View style={styles.header}>
            <View style={styles.heading}>
              <Text accessibilityRole="header" style={styles.title}>
                {SELECT_DELIVERY_LOCATION}
              </Text>
              <Pressable accessibilityRole="button" accessibilityLabel={CLOSE} hitSlop={8} onPress={onClose} testID="closeAddressList">
                <Icon name="close-outline" size={32} />
              </Pressable>
            </View>
            <Pressable accessibilityRole="button" onPress={add} style={styles.add} testID="addNewAddress">
              <Icon name="add-outline" size={22} color={colors.accent.primary} />
              <Text style={styles.addText}>{ADD_NEW_ADDRESS}</Text>
            </Pressable>
            <Text accessibilityRole="header" style={styles.section}>
              {SAVED_ADDRESSES}
            </Text>
          </View>
        }
      >
        <View style={[styles.panel, { paddingBottom }]}>
          {addresses.map((address, index) => (
            <View key={address.entity_id} style={index > 0 && styles.line}>
              <AddressListItem
                address={address}
                isSelected={address.entity_id === selectedAddressId}
                onPress={() => select(address)}
                onManagePress={() => setManaged(address)}
              />
            </View>
          ))}
          {!addresses.length && (
            <View style={styles.empty}>
              <Text style={styles.emptyText}>{NO_ADDRESS}</Text>
              <Text style={styles.emptyHint}>{ADD_NEW_ADDRESS}</Text>
            </View>
          )}
        </View>
      </AppSheet>
      <AddressActionsModal
        address={managed}
        onClose={() => setManaged(null)}
        onEdit={closeActionsAnd(onEditAddress)}
        onDelete={closeActionsAnd(onDeleteAddress)}
      />
    </>
  );
}

/**
 * `line` is a top border that only rows after the first get, so three addresses have two dividers
 * and the panel has none at its upper edge.
 */
const styles = StyleSheet.create({
  header: { gap: 12, padding: ScreenSpacing.DEFAULT, paddingBottom: 12 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...typography.title.bold },
  add: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  addText: { ...typography.subtitle.default, color: colors.accent.primary },
  section: { ...typography.body.small, textTransform: 'uppercase', color: colors.gray.dark },
  panel: { flexGrow: 1, marginHorizontal: ScreenSpacing.DEFAULT, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  line: { borderTopWidth: 1, borderTopColor: colors.line.light },
  empty: { alignItems: 'center', gap: 4, padding: 24 },
  emptyText: { ...typography.body.default },
  emptyHint: { ...typography.body.small, color: colors.gray.dark },
});
