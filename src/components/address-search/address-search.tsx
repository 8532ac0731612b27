import { useState, type ReactNode } from 'react';
import { Platform, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import { InputField, InputTypes, Text, colors } from '@/design-system';
import { useKeyboardHeight } from '@/design-system/keyboard-height';
import { useDebouncedValue } from '@/design-system/use-debounced-value';
import { useAddressSearchQuery } from '@/features/location/location-api';

import { LoadingFailed } from '../loading-failed';
import { SavedAddresses } from './saved-addresses';
import { AddressSearchResults, AddressSearchResultsContainer, RecentAddressSearches, type PickedResult } from './search-results';
import { AddressSearchUtils, useClearAddressSearchInput, useGetAddressSearchInputAtom, useSetAddressSearchInputAtom } from './search-text';
import { styles } from './styles';

const TYPING_PAUSE_MS = 500;
const SPACE_BELOW = Platform.OS === 'ios' ? 48 : 72;

interface AddressSearchProps {
  placeholder?: string;
  keyboardAutoFocus?: boolean;
  /** True while the screen detects the device's location. This hides the list of all saved addresses and "No results found". */
  isLoading?: boolean;
  renderUseCurrentLocation?: ReactNode;
  savedAddresses?: AddressModel[];
  canRenderSavedAddresses?: boolean;
  noResultsFooter?: ReactNode;
  onSearchInputFocus?: () => void;
  onSelectSearchResult?: (picked: PickedResult) => void;
  onSelectRecentSearch?: (picked: PickedResult) => void;
  onSelectSavedAddress?: (address: AddressModel) => void;
  analyticsFlow?: string;
}

/** Search field for a delivery location. Below it are the saved addresses, the search results and the recent searches. */
export function AddressSearch({
  placeholder,
  keyboardAutoFocus = false,
  isLoading = false,
  renderUseCurrentLocation,
  savedAddresses,
  canRenderSavedAddresses = false,
  noResultsFooter,
  onSearchInputFocus,
  onSelectSearchResult,
  onSelectRecentSearch,
  onSelectSavedAddress,
  analyticsFlow,
}: AddressSearchProps) {
  const { bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();
  const text = useGetAddressSearchInputAtom();
  const setText = useSetAddressSearchInputAtom();
  const clearText = useClearAddressSearchInput();
  // The search field keeps its own copy of the text. When the text is cleared elsewhere, a new `key` remounts the field.
  const [typed, setTyped] = useState(text);
  const [fieldKey, setFieldKey] = useState(0);
  if (typed && !text) {
    setTyped('');
    setFieldKey(fieldKey + 1);
  }
  function type(newText: string): void {
    setTyped(newText);
    setText(newText);
  }

  const searchText = useDebouncedValue(text, TYPING_PAUSE_MS);
  const { data, isError, isFetching, refetch } = useAddressSearchQuery({
    searchText,
    enabled: AddressSearchUtils.validateSearchInput(searchText),
  });
  const results = AddressSearchUtils.validateSearchInput(text) ? data : undefined;
  const isSettled = !isFetching && !isLoading;

  return (
    <View style={[own.panel, { paddingBottom: SPACE_BELOW + bottom }]}>
      <InputField
        key={fieldKey}
        type={InputTypes.SEARCH}
        placeholder={placeholder}
        value={text}
        onChangeText={type}
        onSearchClear={() => {
          setTyped('');
          clearText();
        }}
        onFocus={onSearchInputFocus}
        iconColor={colors.neutral.black}
        isLoading={isFetching}
        keyboardAutoFocus={keyboardAutoFocus}
        testID="search-address"
      />
      {renderUseCurrentLocation ? <View style={styles.currentLocation}>{renderUseCurrentLocation}</View> : null}

      {isError ? (
        <LoadingFailed retry={refetch} textStyle={styles.message} />
      ) : (
        <ScrollView
          bounces={false}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          style={own.list}
          contentContainerStyle={{ paddingBottom: keyboardHeight }}
        >
          {text ? <SavedAddresses searchKey={text} addresses={savedAddresses} onSelectAddress={onSelectSavedAddress} /> : null}
          {results && (
            <AddressSearchResults
              addresses={results}
              title={AppStrings.selectAddress.SEARCH_RESULTS}
              onSelectAddress={onSelectSearchResult}
              analyticsFlow={analyticsFlow}
            />
          )}
          {results?.length === 0 && <AddressSearchResultsContainer title={AppStrings.selectAddress.SEARCH_RESULTS} />}
          {results?.length === 0 && isSettled && (
            <>
              <Text style={styles.message}>{AppStrings.search.NO_RESULTS_FOUND}</Text>
              {noResultsFooter}
            </>
          )}
          {!results && isSettled && canRenderSavedAddresses && (
            <SavedAddresses addresses={savedAddresses} onSelectAddress={onSelectSavedAddress} />
          )}
          {!results && !isFetching && <RecentAddressSearches onSelectAddress={onSelectRecentSearch} analyticsFlow={analyticsFlow} />}
        </ScrollView>
      )}
    </View>
  );
}

const own = StyleSheet.create({ panel: { flex: 1 }, list: { flex: 1 } });
