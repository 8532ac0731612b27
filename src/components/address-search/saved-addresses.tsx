import { useState } from 'react';
import { Pressable, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { AddressModel } from '@/core/records/address';
import { Icon, Text, colors } from '@/design-system';
import { nonServiceableLocationWriteAtom } from '@/features/location/location-state';
import { filterAddressBySearchKey } from '@/state/address-model';

import { SavedAddressItem } from './saved-address-item';
import { styles } from './styles';

const COLLAPSED_COUNT = 2;
const MIN_SEARCH_KEY_LENGTH = 4;

interface SavedAddressesProps {
  /**
   * Lists only the addresses that contain this text, or none if it is shorter than four characters. If undefined, lists the first two
   * addresses, and the others after a tap on "View More".
   */
  searchKey?: string;
  addresses?: AddressModel[];
  onSelectAddress?: (address: AddressModel) => void;
}

export function SavedAddresses({ searchKey, addresses = [], onSelectAddress }: SavedAddressesProps) {
  const [isExpanded, setExpanded] = useState(false);

  const isSearch = searchKey !== undefined;
  const matching = !isSearch ? addresses : searchKey.length >= MIN_SEARCH_KEY_LENGTH ? filterAddressBySearchKey(addresses, searchKey) : [];
  if (!matching.length) return null;
  const isCollapsible = !isSearch && matching.length > COLLAPSED_COUNT;
  const shown = isCollapsible && !isExpanded ? matching.slice(0, COLLAPSED_COUNT) : matching;

  function pick(address: AddressModel): void {
    store.set(nonServiceableLocationWriteAtom, null);
    onSelectAddress?.(address);
  }

  return (
    <View>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {AppStrings.localitySelection.SAVED_ADDRESSES}
      </Text>
      {shown.map((address) => (
        <Pressable
          key={address.entity_id}
          accessibilityRole="button"
          onPress={() => pick(address)}
          style={styles.row}
          testID="selectAddress"
        >
          <SavedAddressItem address={address} />
        </Pressable>
      ))}
      {isCollapsible && (
        <Pressable
          accessibilityRole="button"
          aria-expanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
          style={styles.viewMore}
          testID="viewMore"
        >
          <Text style={styles.viewMoreText}>{isExpanded ? AppStrings.selectAddress.VIEW_LESS : AppStrings.selectAddress.VIEW_MORE}</Text>
          <Icon name={isExpanded ? 'chevron-up-outline' : 'chevron-down-outline'} size={16} color={colors.accent.primary} />
        </Pressable>
      )}
    </View>
  );
}
