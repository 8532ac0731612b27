import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { to } from '@/core/result';
import { Button, ButtonSize, InputField, InputTypes, RadioButton, Text, colors, typography } from '@/design-system';
import { setReferralSourceMutation } from '@/features/orders/surveys';
import { runMutation } from '@/state/query-client';

export interface ReferralSource {
  val?: string;
  label?: string;
}
const OTHER = 'other';

interface Props {
  sources: readonly ReferralSource[];
  onSubmitReferralSource: () => void;
}

/** Asks how the customer has heard about the app. */
export function ReferralSourcesSurvey({ sources, onSubmitReferralSource }: Props) {
  const [selected, setSelected] = useState('');
  const [other, setOther] = useState('');
  function submit(): void {
    void to(runMutation(setReferralSourceMutation, { referral_source: (selected === OTHER && other) || selected }));
    onSubmitReferralSource();
  }
  return (
    <View style={styles.survey}>
      <Text style={styles.title}>How did you hear about us?</Text>
      <View accessibilityRole="radiogroup" style={styles.sources}>
        {sources.map(({ val = '', label }) => (
          <Pressable
            key={val}
            accessibilityRole="radio"
            aria-checked={selected === val}
            onPress={() => setSelected(val)}
            hitSlop={8}
            style={styles.source}
            testID={`referralSource-${val}`}
          >
            <RadioButton isActive={selected === val} size={16} color={selected === val ? colors.accent.primary : colors.gray.medium} />
            <Text style={styles.label}>{label}</Text>
          </Pressable>
        ))}
      </View>
      {selected === OTHER && (
        <InputField type={InputTypes.FORM} placeholder="Please specify" value={other} onChangeText={setOther} testID="otherInput" />
      )}
      <View style={styles.button}>
        <Button size={ButtonSize.LARGE} disableTextTransform title="Submit" disabled={!selected} onPress={submit} testID="submitButton" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  survey: { gap: 16, marginTop: 8 },
  title: { ...typography.title.semiBold, marginBottom: 8, color: colors.neutral.black },
  sources: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  button: { marginTop: 16 },
  source: { width: '45%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { ...typography.body.default, flexShrink: 1, color: colors.gray.dark },
});
