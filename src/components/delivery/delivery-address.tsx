import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import {
  BorderRadius,
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  FontWeights,
  Icon,
  Text,
  colors,
  typography,
} from '@/design-system';
import { getAddressString } from '@/state/address-model';

import { AddressLines } from './address-lines';

const { DELIVER_TO, CHANGE } = AppStrings.deliveryOption;

interface Props {
  address: AddressModel;
  /** Called when the button to change the address is tapped. Without this prop, there is no button, and the address is shortened. */
  onChangePress?: () => void;
}

export function DeliveryAddress({ address, onChangePress }: Props) {
  if (!onChangePress) {
    return (
      <View style={styles.box}>
        <Text style={styles.line}>
          <Text style={styles.bold}>{`${DELIVER_TO}: `}</Text>
          {address.firstname}
        </Text>
        <Text numberOfLines={1} style={styles.line}>
          {getAddressString({ address })}
        </Text>
      </View>
    );
  }
  return (
    <View style={[styles.box, styles.row]}>
      <View style={styles.texts}>
        <View style={styles.row}>
          <Icon name={CustomIconNames.LOCATION_FILL} size={20} color={colors.neutral.black} />
          <Text style={[styles.line, styles.label]}>
            <Text style={styles.bold}>{`${DELIVER_TO}: `}</Text>
            {address.address_label}
          </Text>
        </View>
        <AddressLines hasLandmark address={address} />
      </View>
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.CLEAR}
        accentColor={colors.accent.secondary}
        title={CHANGE}
        onPress={onChangePress}
        testID="changeAddressButton"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    paddingVertical: 20,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  row: { flexDirection: 'row' },
  texts: { width: '80%', flexShrink: 1 },
  line: { ...typography.body.default, color: colors.gray.extraDark },
  label: { flexShrink: 1, marginLeft: 4 },
  bold: { fontWeight: FontWeights.BOLD },
});
