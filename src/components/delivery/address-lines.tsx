import { StyleSheet } from 'react-native';

import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import { FontWeights, Text, colors, typography } from '@/design-system';

const joined = (separator: string, ...texts: string[]): string => texts.filter(Boolean).join(separator);

/** Who receives the order, and where, line by line. */
export function AddressLines({ address, hasLandmark = false }: { address: AddressModel; hasLandmark?: boolean }) {
  const { firstname, flat_no, block_name, street1, street2, street3, street4, city, postcode } = address;
  return (
    <>
      <Text style={[styles.line, styles.name]}>{firstname}</Text>
      <Text style={styles.line}>{joined(', ', joined(' ', flat_no, block_name), street1)}</Text>
      <Text style={styles.line}>{joined(', ', street2, hasLandmark ? street3 : '', street4)}</Text>
      <Text style={styles.line}>{joined(' - ', city, isGCCPincode(postcode) ? '' : postcode)}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  line: { ...typography.body.default, color: colors.gray.extraDark },
  name: { fontWeight: FontWeights.MEDIUM },
});
