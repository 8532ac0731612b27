/*
 * Shows a saved address in a card at the bottom of the screen, with buttons to edit or delete it.
 * The parent owns the open state: it passes an address to open the modal and has to clear it to
 * close. Presses only call back to the parent, with the address on display, and nothing is changed
 * or deleted here.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { BACKDROP_COLOR } from '@/design-system/backdrop';
import { useBottomInset } from '@/design-system/bottom-inset';
import { Modal } from '@/design-system/modal';

import { SingleAddress } from './address-list-item';

/**
 * Read once when the module loads.
 */
const { EDIT, DELETE, CLOSE } = AppStrings.address;

interface ActionProps {
  title: string;
  icon: string;
  isDanger?: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * Both buttons share this layout and take equal widths. The icon and the text always have the same
 * colour.
 */
function Action({ title, icon, isDanger = false, onPress, testID }: ActionProps) {
  // A danger button has error-coloured content on white, and a normal one has white content on the
  // accent colour. The matching border and background are in `danger` and `primary`, so change
  // them together.
  const color = isDanger ? colors.state.error : colors.neutral.white;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.action, isDanger ? styles.danger : styles.primary, pressed && styles.pressed]}
      testID={testID}
    >
      <Icon name={icon} size={18} color={color} />
      <Text style={[styles.actionText, { color }]}>{title}</Text>
    </Pressable>
  );
}

interface Props {
  /** The address to edit or delete. The modal is open while this is set. */
  address: AddressModel | null;
  /**
   * Called for a press on the backdrop and for a close request of the system, such as the Android
   * back button. Edit and delete do not call it, so their handlers have to clear the address
   * themselves if the modal should close.
   */
  onClose: () => void;
  onEdit: (address: AddressModel) => void;
  onDelete: (address: AddressModel) => void;
}

/** Lets the customer edit or delete a saved address. */
export function AddressActionsModal({ address, onClose, onEdit, onDelete }: Props) {
  // Has to run before the early return, because React needs the same hooks on each render, with or
  // without an address.
  const marginBottom = useBottomInset();
  if (!address) return null;
  return (
    <Modal visible transparent animationType="fade" onRequestClose={onClose}>
      <View style={styles.area}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={CLOSE}
          onPress={onClose}
          style={styles.backdrop}
          testID="addressActionsBackdrop"
        />
        <View style={[styles.card, { marginBottom }]}>
          <SingleAddress address={address} />
          <View style={styles.actions}>
            <Action title={EDIT} icon="create-outline" onPress={() => onEdit(address)} testID="addressActionsEdit" />
            <Action
              isDanger
              title={DELETE}
              icon="trash-outline"
              onPress={() => {
                // The event is recorded on the press, before the parent handles the deletion, so
                // it does not show that the deletion succeeded.
                Analytics.onboarding.checkout.trackCheckoutDeleteAddress(address.entity_id);
                onDelete(address);
              }}
              testID="addressActionsDelete"
            />
          </View>
        </View>
      </View>
    </Modal>
  );
}

/**
 * `area` pushes the card to the lower end. The backdrop is positioned absolutely and fills the
 * whole area, including its padding. It is rendered before the card, so the card lies on top and a
 * tap on the card does not close the modal.
 */
const styles = StyleSheet.create({
  area: { flex: 1, justifyContent: 'flex-end', padding: 16 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: BACKDROP_COLOR },
  card: { gap: 16, padding: 16, borderRadius: 16, backgroundColor: colors.neutral.white },
  actions: { flexDirection: 'row', gap: 12 },
  action: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 8,
  },
  primary: { borderColor: colors.accent.primary, backgroundColor: colors.accent.primary },
  danger: { borderColor: colors.state.error, backgroundColor: colors.neutral.white },
  pressed: { opacity: 0.85 },
  actionText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM },
});
