import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { AddressLabels } from '@/core/constants';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, InputField, InputTypes, Text, colors, typography } from '@/design-system';
import { isCustomLabel } from '@/features/checkout/address-draft';

const { SAVE_AS, labels } = AppStrings.address;

interface Props {
  label: string;
  onLabelChange: (label: string) => void;
  /** Called after the input for a custom label has rendered, so that the screen can scroll to it. */
  onOtherPress: () => void;
  /** True if selecting "Other" again restores the custom label that the customer typed before. */
  restoresCustomLabel?: boolean;
}

/** Lets the customer label an address as home, as work or with a custom text. */
export function AddressLabelSelector({ label, onLabelChange, onOtherPress, restoresCustomLabel = false }: Props) {
  const [isOther, setOther] = useState(isCustomLabel(label));
  const [typed, setTyped] = useState(isOther ? label : '');
  const select = (newLabel: string) => () => {
    setOther(false);
    onLabelChange(newLabel);
  };
  function selectOther(): void {
    setOther(true);
    onLabelChange(restoresCustomLabel ? typed : '');
    // Wait until the input for the custom label is rendered.
    setTimeout(onOtherPress);
  }
  const button = (isOn: boolean) =>
    ({ size: ButtonSize.SMALL, type: isOn ? ButtonTypes.FILL : ButtonTypes.OUTLINE, 'aria-selected': isOn }) as const;
  return (
    <View style={styles.selector}>
      <Text style={styles.title}>{SAVE_AS}</Text>
      <View style={styles.row}>
        <Button
          {...button(!isOther && label === AddressLabels.HOME)}
          icon={CustomIconNames.HOME_FILL}
          title={labels.HOME}
          onPress={select(AddressLabels.HOME)}
          testID="homeButton"
        />
        <Button
          {...button(!isOther && label === AddressLabels.WORK)}
          icon={CustomIconNames.BUILDING}
          title={labels.WORK}
          onPress={select(AddressLabels.WORK)}
          testID="workButton"
        />
        <Button {...button(isOther)} icon={CustomIconNames.LOCATION_FILL} title={labels.OTHER} onPress={selectOther} testID="otherButton" />
      </View>
      {isOther && (
        <InputField
          type={InputTypes.FORM}
          placeholder="e.g.: Mom's office, Jack's home"
          value={label}
          onChangeText={(text) => {
            setTyped(text);
            onLabelChange(text);
          }}
          testID="otherInputText"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  selector: { gap: 12 },
  title: { ...typography.body.small, textTransform: 'uppercase', color: colors.gray.dark },
  row: { flexDirection: 'row', gap: 12 },
});
