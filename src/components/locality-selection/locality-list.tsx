import type { RefObject } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, FontWeights, LIST_ITEM_HEIGHT, ListItem, Text, colors, typography } from '@/design-system';

import { ITEM_SEPARATOR_HEIGHT, ItemSeparator, ListItemFooter } from './list-parts';

const { AWESOME_WE_DELIVER_TO_THIS_PINCODE, TO_SERVE_YOU_BETTER, LOCALITY_CLOSEST_TO_YOU, FROM_THE_LIST_BELOW } =
  AppStrings.localitySelection;
const ROW_HEIGHT = LIST_ITEM_HEIGHT + ITEM_SEPARATOR_HEIGHT;

export function LocalityListHeader({ isGCC }: { isGCC: boolean }) {
  return (
    <View>
      {!isGCC && <Text style={styles.served}>{AWESOME_WE_DELIVER_TO_THIS_PINCODE}</Text>}
      <Text style={styles.request}>
        {`${TO_SERVE_YOU_BETTER} `}
        <Text style={[styles.request, styles.bold]}>{LOCALITY_CLOSEST_TO_YOU}</Text>
        {` ${FROM_THE_LIST_BELOW}:`}
      </Text>
    </View>
  );
}

interface LocalityListProps {
  data: string[];
  onSelectLocality: (name: string) => void;
  isGCC: boolean;
  listRef: RefObject<FlatList<string> | null>;
}

export function LocalityList({ data, onSelectLocality, isGCC, listRef }: LocalityListProps) {
  return (
    <FlatList
      ref={listRef}
      data={data}
      keyExtractor={(name, position) => `${name}${position}`}
      renderItem={({ item }) => (
        <ListItem
          title={item}
          iconName={CustomIconNames.LOCATION_OUTLINE}
          onPress={() => onSelectLocality(item)}
          testID={`locality-${item}`}
        />
      )}
      getItemLayout={(_data, index) => ({ length: ROW_HEIGHT, offset: ROW_HEIGHT * index, index })}
      ItemSeparatorComponent={ItemSeparator}
      ListHeaderComponent={<LocalityListHeader isGCC={isGCC} />}
      ListFooterComponent={ListItemFooter}
      initialNumToRender={15}
      maxToRenderPerBatch={5}
      bounces={false}
      showsVerticalScrollIndicator={false}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  served: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.accent.secondary },
  request: { ...typography.body.default },
  bold: { fontWeight: FontWeights.BOLD },
});
