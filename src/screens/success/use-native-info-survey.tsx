import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { SelectionSheet } from '@/components/checkout/selection-sheet';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { BorderRadius, Button, ButtonSize, ButtonTypes, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { showInfoToast } from '@/design-system/toasts';
import { setNativeInfoMutation } from '@/features/orders/surveys';
import { useLanguageList, usePlaceList } from '@/state/app-init';
import { customerNameAndEmailWriteAtom } from '@/state/customer';
import { runMutation } from '@/state/query-client';

const texts = AppStrings.orderSuccess;
const FIELDS = [
  { name: 'language', label: texts.NATIVE_LANGUAGE, testID: 'nativeInfoSurvey' },
  { name: 'place', label: texts.NATIVE_PLACE, testID: 'placeListView' },
] as const;
type Field = (typeof FIELDS)[number];

/** Asks for the customer's native language and home town. `sheet` lists the options, and must be rendered outside the scroll view. */
export function useNativeInfoSurvey(onSubmitted: () => void): { form: ReactNode; sheet: ReactNode } {
  const names = { language: useLanguageList(), place: usePlaceList() };
  const [selected, setSelected] = useState({ language: '', place: '' });
  const [field, setField] = useState<Field>(FIELDS[0]);
  const [isOpen, setOpen] = useState(false);

  function open(next: Field): void {
    setField(next);
    setOpen(true);
  }
  function submit(): void {
    if (!selected.language) return showInfoToast({ message: texts.PLEASE_SELECT_NATIVE_LANGUAGE });
    if (!selected.place) return showInfoToast({ message: texts.PLEASE_SELECT_NATIVE_PLACE });
    void to(runMutation(setNativeInfoMutation, selected));
    // Store the answers in the customer data, so that the survey does not show again after the next order.
    store.set(customerNameAndEmailWriteAtom, { native_info: selected });
    onSubmitted();
  }

  const form = (
    <View style={styles.form}>
      <Text style={styles.heading}>{texts.NATIVE_INFO_SURVEY_HEADING}</Text>
      {FIELDS.map((each) => (
        <Pressable key={each.name} accessibilityRole="button" onPress={() => open(each)} style={styles.field} testID={each.testID}>
          <Text style={styles.label}>{each.label}</Text>
          <Text style={styles.selected}>{selected[each.name] || texts.SELECT}</Text>
          <Icon name="caret-down-outline" size={16} color={colors.gray.medium} />
        </Pressable>
      ))}
      <View style={styles.button}>
        <Button size={ButtonSize.LARGE} type={ButtonTypes.OUTLINE} title={texts.SUBMIT} onPress={submit} testID="submitButton" />
      </View>
    </View>
  );
  const sheet = (
    <SelectionSheet
      isOpen={isOpen}
      kind="listItem"
      placeholder={`${texts.SELECT} ${field.label}`}
      names={names[field.name]}
      onSelect={(name) => setSelected((others) => ({ ...others, [field.name]: name }))}
      onClose={() => setOpen(false)}
    />
  );
  return { form, sheet };
}

const styles = StyleSheet.create({
  form: { gap: 16 },
  heading: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  field: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  label: { ...typography.body.default, flex: 1, color: colors.gray.dark },
  selected: { ...typography.body.default, color: colors.neutral.black },
  button: { marginHorizontal: '25%' },
});
