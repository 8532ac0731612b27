import { StyleSheet } from 'react-native';

import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import { FontWeights, Text, colors, typography } from '@/design-system';

/** An address with its recipient, in several lines. */
export function AddressLines({ address, hasLandmark = false }: { address: AddressModel; hasLandmark?: boolean }) {
  const { firstname, flat_no, block_name, street1, street2, street3, street4, city, postcode } = address;
  return (
    <>
      <Text style={[styles.line, styles.name]}>{firstname}</Text>
      <Text style={styles.line}>{flat_no || block_name ? `${flat_no} ${block_name}, ${street1}` : street1}</Text>
      <Text style={styles.line}>{[street2, ...(hasLandmark && street3 ? [street3] : []), street4].join(', ')}</Text>
      <Text style={styles.line}>{isGCCPincode(postcode) ? city : `${city} - ${postcode}`}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  line: { ...typography.body.default, color: colors.gray.extraDark },
  name: { fontWeight: FontWeights.MEDIUM },
});
