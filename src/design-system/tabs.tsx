import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { mapStringToKeyValue } from '@/core/lists';

import { getSpaceKeyProps } from './space-key';
import { Text } from './text';
import { FontWeights, ScreenSpacing, colors, typography } from './tokens';

export interface Tab<Id extends string | number = string | number> {
  id: Id;
  name: string;
  component?: ReactNode;
}

export interface TabsProps<Id extends string | number> {
  tabs: readonly Tab<Id>[];
  /** The initially selected tab. Defaults to the first one. */
  activeTab?: Id;
  onTabChange?: (id: Id) => void;
  componentContainerStyle?: StyleProp<ViewStyle>;
}

export function Tabs<Id extends string | number>({ tabs, activeTab, onTabChange, componentContainerStyle }: TabsProps<Id>) {
  const [selectedId, setSelectedId] = useState(activeTab === undefined || activeTab === '' ? tabs[0]?.id : activeTab);
  const select = (id: Id) => {
    setSelectedId(id);
    onTabChange?.(id);
  };
  const selected = tabs.find(({ id }) => id === selectedId);
  return (
    <>
      <View accessibilityRole="tablist" style={styles.strip}>
        {tabs.map(({ id, name }, position) => (
          <Pressable
            key={mapStringToKeyValue(name, position).key}
            accessibilityRole="tab"
            aria-selected={id === selectedId}
            onPress={() => select(id)}
            {...getSpaceKeyProps(() => select(id))}
            style={[styles.tab, id === selectedId && styles.selectedTab]}
            testID={`tab-${name}`}
          >
            <Text style={[styles.name, id === selectedId && styles.selectedName]}>{name}</Text>
          </Pressable>
        ))}
      </View>
      {selected && <View style={componentContainerStyle}>{selected.component}</View>}
    </>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    marginHorizontal: -ScreenSpacing.DEFAULT,
    marginBottom: ScreenSpacing.DEFAULT,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray.extraLight,
  },
  tab: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: ScreenSpacing.SMALL,
    marginHorizontal: ScreenSpacing.DEFAULT,
    borderBottomWidth: 2,
    borderBottomColor: colors.neutral.white,
  },
  selectedTab: { borderBottomColor: colors.accent.primary },
  name: {
    ...typography.body.default,
    // Lets a long word use some of the space between the tabs. On a small device it would otherwise break in two.
    marginHorizontal: -12,
    textAlign: 'center',
    lineHeight: 14,
    fontWeight: FontWeights.MEDIUM,
    color: colors.gray.dark,
  },
  selectedName: { color: colors.accent.primary },
});
