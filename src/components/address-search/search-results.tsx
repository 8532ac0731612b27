import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import type { AddressSearchResult } from '@/core/records/location';
import { CustomIconNames, Icon, Text } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { useGetRecentAddressesByCountry } from '@/state/addresses';

import history from '../../../assets/png/history.png';
import { styles } from './styles';

const { trackSearchHistorySelect, trackSearchResultSelect } = Analytics.onboarding.addressAutoComplete;

export function AddressSearchResultsContainer({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <View>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      {children}
    </View>
  );
}

interface AddressSearchResultItemProps {
  address: AddressSearchResult;
  numberOfLines?: number;
  onSelectAddress: () => void;
  icon?: ReactNode;
}

export function AddressSearchResultItem({ address, numberOfLines = 2, onSelectAddress, icon }: AddressSearchResultItemProps) {
  return (
    <Pressable accessibilityRole="button" onPress={onSelectAddress} style={styles.row} testID="selectAddress">
      {icon ?? <Icon name={CustomIconNames.LOCATION} size={24} />}
      <View style={styles.rowText}>
        <Text style={styles.rowTitle}>{address.locality ?? ''}</Text>
        <Text numberOfLines={numberOfLines} style={styles.rowLine}>
          {address.formattedAddress}
        </Text>
      </View>
    </Pressable>
  );
}

export interface PickedResult {
  searchResult: AddressSearchResult;
}

interface AddressSearchResultsProps {
  addresses: AddressSearchResult[];
  title: string;
  icon?: ReactNode;
  isRecentSearch?: boolean;
  onSelectAddress?: (picked: PickedResult) => void;
  analyticsFlow?: string;
}

export function AddressSearchResults({
  addresses,
  title,
  icon,
  isRecentSearch = false,
  onSelectAddress,
  analyticsFlow = 'onboarding',
}: AddressSearchResultsProps) {
  if (!addresses.length) return null;
  const pick = (searchResult: AddressSearchResult) => {
    const track = isRecentSearch ? trackSearchHistorySelect : trackSearchResultSelect;
    track({ placeId: searchResult.placeId ?? '', flow: analyticsFlow });
    onSelectAddress?.({ searchResult });
  };
  return (
    <AddressSearchResultsContainer title={title}>
      {addresses.map((address, position) => (
        <AddressSearchResultItem key={address.placeId ?? position} address={address} icon={icon} onSelectAddress={() => pick(address)} />
      ))}
    </AddressSearchResultsContainer>
  );
}

export function RecentAddressSearches(props: Pick<AddressSearchResultsProps, 'onSelectAddress' | 'analyticsFlow'>) {
  const recent = useGetRecentAddressesByCountry() ?? [];
  return (
    <AddressSearchResults
      {...props}
      addresses={recent}
      title={AppStrings.selectAddress.RECENT_SEARCHES}
      icon={<LocalImage source={history} style={own.history} />}
      isRecentSearch
    />
  );
}

const own = StyleSheet.create({ history: { width: 24, height: 24 } });
