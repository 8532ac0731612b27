/*
 * Offers a list of names in a bottom sheet, with a fixed header that holds a search field or, for
 * cities, a title. The search text lives in `SelectionSheet`, because the header changes it and
 * the list below is filtered by it. Choosing a name and dismissing the sheet both go through
 * `close`, which resets the search before telling the parent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ItemSeparator, ListItemFooter } from '@/components/locality-selection/list-parts';
import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, InputField, InputTypes, ListItem, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useScrollSheetBy } from '@/design-system/sheet-scroll';

const { TYPE_YOUR_LOCALITY_TO_SEARCH, NO_RESULTS_FOUND } = AppStrings.localitySelection;
const SNAP_POINTS = ['60%', '95%'];
const SNAP_POINTS_OF_CITIES = ['60%', '85%'];

interface Props {
  isOpen: boolean;
  kind: 'locality' | 'city' | 'listItem';
  placeholder?: string;
  /**
   * Names must be unique, because each one serves as the React key of its row.
   */
  names: readonly string[];
  onSelect: (name: string) => void;
  onClose: () => void;
}

interface SearchProps {
  placeholder?: string;
  placeholderTextColor?: string;
  value: string;
  onChange: (text: string) => void;
}

/**
 * The defaults also apply when a prop is passed as undefined, which `SelectionSheet` relies on for
 * both the placeholder and its colour.
 */
function SearchField({
  placeholder = TYPE_YOUR_LOCALITY_TO_SEARCH,
  placeholderTextColor = colors.gray.light,
  value,
  onChange,
}: SearchProps) {
  const scrollSheetBy = useScrollSheetBy();
  return (
    <InputField
      type={InputTypes.SEARCH}
      isBottomSheet
      icon={CustomIconNames.LOCATION_OUTLINE}
      placeholder={placeholder}
      placeholderTextColor={placeholderTextColor}
      value={value}
      onChangeText={(text) => {
        // An infinite negative distance means the top, however far the list is scrolled. Otherwise
        // a search typed further down could leave the first matches out of view.
        scrollSheetBy(-Infinity);
        onChange(text);
      }}
      onSearchClear={() => onChange('')}
      testID="search"
    />
  );
}

/** Bottom sheet to select a locality of a pincode, a city of a GCC country, or another item of a list. */
export function SelectionSheet({ isOpen, kind, placeholder, names, onSelect, onClose }: Props) {
  const [search, setSearch] = useState('');
  // Matches any part of a name, without regard to case or outer spaces. Cities have no search
  // field, so their search stays empty and all of them are listed.
  const matches = names.filter((name) => name.toLowerCase().includes(search.trim().toLowerCase()));

  // This component stays mounted while the sheet is closed, so without the reset the next opening
  // would still be filtered by the old text.
  function close(): void {
    setSearch('');
    onClose();
  }
  function select(name: string): void {
    close();
    onSelect(name);
  }
  // For this kind the placeholder gets a different colour, and a search without matches leaves the
  // list empty instead of showing the message.
  const isSurvey = kind === 'listItem';
  const title = (
    <Text accessibilityRole="header" style={styles.title}>
      Select your emirate
    </Text>
  );
  return (
    <AppSheet
      isOpen={isOpen}
      onClose={close}
      snapPoints={kind === 'city' ? SNAP_POINTS_OF_CITIES : SNAP_POINTS}
      hasCloseButton={false}
      dimsByHeight
      header={
        <View style={styles.header}>
          {kind === 'city' ? (
            title
          ) : (
            <SearchField
              placeholder={placeholder}
              placeholderTextColor={isSurvey ? colors.gray.medium : undefined}
              value={search}
              onChange={setSearch}
            />
          )}
        </View>
      }
    >
      <View style={styles.list}>
        {!matches.length && !isSurvey && <Text style={styles.nothing}>{NO_RESULTS_FOUND}</Text>}
        {matches.map((name, index) => (
          <View key={name}>
            {index > 0 && <ItemSeparator />}
            <ListItem iconName={CustomIconNames.LOCATION_OUTLINE} title={name} onPress={() => select(name)} testID={`${kind}-${name}`} />
          </View>
        ))}
        <ListItemFooter />
      </View>
    </AppSheet>
  );
}

const styles = StyleSheet.create({
  header: { padding: ScreenSpacing.DEFAULT, paddingBottom: 0 },
  list: { paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: ScreenSpacing.DEFAULT },
  title: { ...typography.title.semiBold, marginBottom: 8 },
  nothing: { ...typography.body.default, marginTop: 24, textAlign: 'center', color: colors.gray.dark },
});
