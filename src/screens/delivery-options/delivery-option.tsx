/*
 * Renders a card with a radio heading above a body that fades in when the option is selected. The
 * card keeps no selection of its own: a tap reports the ID, and the parent answers with a new
 * `selectedId`.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import type { DeliveryOptionKey } from '@/features/checkout/delivery-options';

interface Props {
  id: DeliveryOptionKey;
  selectedId: DeliveryOptionKey;
  onDeliveryOptionPress: (id: DeliveryOptionKey) => void;
  /** An empty name hides the heading. */
  optionName: string;
  /**
   * Shown in the heading only. The plural starts above 1: 1 gives "1 Shipment" and 2 gives "2
   * Shipments".
   */
  numberOfShipment: number;
  /**
   * Blocks taps on the heading and hides its radio icon. The body doesn't depend on it, so a
   * selected option still shows its content.
   */
  disableSelection: boolean;
  children: ReactNode;
}

/** One delivery option. Only the selected one is expanded. */
export function DeliveryOption({ id, selectedId, onDeliveryOptionPress, optionName, numberOfShipment, disableSelection, children }: Props) {
  // With a hidden heading the card can't be tapped, so its body appears only if the parent already
  // passes this ID as selected.
  const isSelected = id === selectedId;
  return (
    <View style={styles.card}>
      {optionName !== '' && (
        <Pressable
          accessibilityRole="radio"
          aria-checked={isSelected}
          disabled={disableSelection}
          onPress={() => onDeliveryOptionPress(id)}
          style={[styles.heading, isSelected && styles.selected]}
          testID={`deliveryOption-${optionName}`}
        >
          <View style={styles.texts}>
            <Text style={styles.count}>{`${numberOfShipment} ${numberOfShipment > 1 ? 'Shipments' : 'Shipment'}`}</Text>
            <Text style={styles.name}>{optionName}</Text>
          </View>
          {!disableSelection && <Icon name={isSelected ? 'radio-button-on' : 'radio-button-off'} size={24} color={colors.accent.primary} />}
        </Pressable>
      )}
      <FadeIn isShown={isSelected} duration={300} style={styles.body}>
        {children}
      </FadeIn>
    </View>
  );
}

/**
 * `overflow: 'hidden'` clips the background of the selected heading to the rounded corners of the
 * card.
 */
const styles = StyleSheet.create({
  card: { marginTop: 16, borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 12 },
  selected: { backgroundColor: colors.background.light },
  texts: { maxWidth: '80%' },
  count: { ...typography.body.default, fontWeight: FontWeights.BOLD },
  name: { ...typography.body.default, color: colors.gray.mediumDark },
  body: { gap: 24, padding: 12, paddingTop: 16 },
});
