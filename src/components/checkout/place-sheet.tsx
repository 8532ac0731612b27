/*
 * Shows a list of names in a bottom sheet and reports the one that the customer taps. `PlaceSheet`
 * handles opening and closing, and `Places` holds the search text and filters the names. For
 * cities a title replaces the search field, so the list stays complete.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ItemSeparator, ListItemFooter } from '@/components/locality-selection/list-parts';
import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, InputField, InputTypes, ListItem, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';

const { TYPE_YOUR_LOCALITY_TO_SEARCH, NO_RESULTS_FOUND } = AppStrings.localitySelection;
const SNAP_POINTS = ['60%', '95%'];
const SNAP_POINTS_OF_CITIES = ['60%', '85%'];

interface Props {
  isOpen: boolean;
  kind: 'locality' | 'city' | 'listItem';
  /** Says what the search field looks for. */
  placeholder?: string;
  /**
   * Shown in the given order. Each name is also the React key of its row, so the names must be
   * unique.
   */
  names: readonly string[];
  onSelect: (name: string) => void;
  onClose: () => void;
}

/**
 * Mounted only while the sheet is open, so each opening starts with an empty search.
 */
function Places({ kind, names, onSelect, placeholder = TYPE_YOUR_LOCALITY_TO_SEARCH }: Omit<Props, 'isOpen' | 'onClose'>) {
  const [search, setSearch] = useState('');
  // Ignores case and outer spaces and matches anywhere in the name: " del " finds "New Delhi". An
  // empty search matches every name.
  const found = names.filter((name) => name.toLowerCase().includes(search.trim().toLowerCase()));
  return (
    <View style={styles.content}>
      {kind === 'city' ? (
        <Text accessibilityRole="header" style={styles.title}>
          Select your emirate
        </Text>
      ) : (
        <InputField
          type={InputTypes.SEARCH}
          isBottomSheet
          icon={CustomIconNames.LOCATION_OUTLINE}
          placeholder={placeholder}
          value={search}
          onChangeText={setSearch}
          onSearchClear={() => setSearch('')}
          testID="search"
        />
      )}
      {!found.length && <Text style={styles.nothing}>{NO_RESULTS_FOUND}</Text>}
      {found.map((name, index) => (
        <View key={name}>
          {index > 0 && <ItemSeparator />}
          <ListItem iconName={CustomIconNames.LOCATION_OUTLINE} title={name} onPress={() => onSelect(name)} testID={`${kind}-${name}`} />
        </View>
      ))}
      <ListItemFooter />
    </View>
  );
}

/** The localities of a pincode, the cities of a Gulf country or other names, to choose from. */
export function PlaceSheet({ isOpen, onClose, onSelect, ...places }: Props) {
  // Asks the parent to close before passing on the name, so a sheet or screen that `onSelect`
  // opens comes after the close request.
  const select = (name: string) => {
    onClose();
    onSelect(name);
  };
  // `places` holds the remaining props, with `kind` deciding the heights here and the header
  // inside `Places`.
  return (
    <AppSheet isOpen={isOpen} onClose={onClose} snapPoints={places.kind === 'city' ? SNAP_POINTS_OF_CITIES : SNAP_POINTS} hasCross={false}>
      {isOpen && <Places {...places} onSelect={select} />}
    </AppSheet>
  );
}

const styles = StyleSheet.create({
  content: { padding: ScreenSpacing.DEFAULT },
  title: { ...typography.title.semiBold, marginBottom: 8 },
  nothing: { ...typography.body.default, marginTop: 24, textAlign: 'center', color: colors.gray.dark },
});
