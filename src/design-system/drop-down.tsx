/*
 * Shows a titled card with a scrolling list from which one item can be selected. `DropDown` owns
 * the selection: a press on a row stores the item's id, which marks the row on the next render,
 * and then reports the item to the parent. The rows keep no state and learn from `isSelected` how
 * to look.
 */
import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View, useWindowDimensions, type PressableProps } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { getSpaceKeyProps } from './space-key';
import { Text } from './text';
import { BorderRadius, ScreenSpacing, colors, typography } from './tokens';

interface DropDownItemProps extends Omit<PressableProps, 'onPress' | 'children'> {
  name?: string;
  isSelected?: boolean;
  numberOfLines?: number;
  /**
   * Receives the name instead of the press event, which is why the original `onPress` is omitted
   * above.
   */
  onPress?: (name: string) => void;
}

/**
 * The press handler, the space key props, the style and the test ID follow `{...props}`, so a
 * caller can't replace them by accident. A press and the space key props share the same action.
 */
export function DropDownItem({ name = '', isSelected = false, numberOfLines = 1, onPress, ...props }: DropDownItemProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      {...props}
      onPress={() => onPress?.(name)}
      {...getSpaceKeyProps(() => onPress?.(name))}
      style={styles.item}
      testID={`dropDownItem-${name}`}
    >
      <View style={styles.nameBox}>
        <Text numberOfLines={numberOfLines} style={[styles.name, isSelected && styles.selectedName]}>
          {name}
        </Text>
      </View>
      <View style={[styles.mark, isSelected && styles.selectedMark]} />
    </Pressable>
  );
}

interface DropDownProps<Item> extends Omit<DropDownItemProps, 'name' | 'isSelected' | 'onPress'> {
  data?: readonly Item[] | null;
  /** The initially selected item. */
  selectedItemId?: string | number;
  /**
   * Gets the complete item, including fields beyond `id` and `name`. It is called again if the
   * customer presses the item that is already selected.
   */
  onItemPress?: (item: Item) => void;
  bounces?: boolean;
}

export function DropDown<Item extends { id: string | number; name: string }>({
  data,
  selectedItemId = '',
  onItemPress,
  bounces = false,
  ...itemProps
}: DropDownProps<Item>) {
  // `selectedItemId` counts only on the first render; a later change of the prop has no effect
  // until the component is mounted anew. Ids are compared with `===`, so the number 1 doesn't
  // select an item with the id "1". The list gets this state as `extraData`, because its rows
  // depend on it as well as on `data`.
  const [selectedId, setSelectedId] = useState(selectedItemId);
  // In a window 800 points high, the card grows to at most 560, and the list scrolls inside it.
  const maxHeight = useWindowDimensions().height * 0.7;
  // Has to stay below the hooks, which must run in the same order when `data` arrives later.
  // Without items, the header is hidden, too.
  if (!data?.length) return null;
  return (
    <View style={[styles.card, { maxHeight }]}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          {AppStrings.products.CATEGORIES}
        </Text>
      </View>
      <FlatList
        bounces={bounces}
        data={data}
        extraData={selectedId}
        keyExtractor={({ id }) => String(id)}
        persistentScrollbar
        renderItem={({ item }) => (
          <DropDownItem
            {...itemProps}
            name={item.name}
            isSelected={item.id === selectedId}
            onPress={() => {
              setSelectedId(item.id);
              onItemPress?.(item);
            }}
          />
        )}
      />
    </View>
  );
}

/**
 * The mark lies over the left edge of the row, so selecting an item doesn't shift its name.
 * Unselected, it is white like the card and can't be seen.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    overflow: 'hidden',
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  header: {
    paddingHorizontal: ScreenSpacing.LARGE,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: colors.line.light,
  },
  title: { ...typography.title.bold, color: colors.neutral.black },
  item: { flexDirection: 'row', alignItems: 'center' },
  nameBox: { width: '100%', paddingHorizontal: ScreenSpacing.LARGE, paddingVertical: 14 },
  name: { ...typography.subtitle.default, fontSize: 15, color: colors.gray.extraDark },
  selectedName: { color: colors.accent.secondary },
  mark: {
    position: 'absolute',
    left: 0,
    top: '20%',
    width: 5,
    height: 26,
    borderTopRightRadius: 2,
    borderBottomRightRadius: 2,
    backgroundColor: colors.neutral.white,
  },
  selectedMark: { backgroundColor: colors.accent.secondary },
});
