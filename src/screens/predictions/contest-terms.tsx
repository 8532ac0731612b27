import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { PredictionConfig } from '@/core/records/app-init';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';

import { DashedSectionDivider } from './dashed-section-divider';
import { PredictionTitle } from './prediction-title';

const texts = AppStrings.prediction;

const Heading = ({ text }: { text: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {text}
  </Text>
);

const PRIZE_STYLE = 'font-size: 13px; line-height: 18px';

export const Prizes = ({ prizes }: { prizes: PredictionConfig['prizes'] }) =>
  prizes?.length ? (
    <View>
      <PredictionTitle title={texts.WIN_EXCITING_PRIZES} />
      <View style={styles.prizes}>
        {prizes.map((prize, index) => (
          <View key={index} style={styles.prize}>
            <LazyHTML body={`<div style="${PRIZE_STYLE}">${prize}</div>`} />
          </View>
        ))}
      </View>
      <DashedSectionDivider />
    </View>
  ) : null;

export const Rules = ({ rules, note }: Pick<PredictionConfig, 'rules' | 'note'>) =>
  rules?.length ? (
    <View>
      <Heading text={texts.CONTEST_RULES} />
      {rules.map((rule, index) => (
        <View key={index} style={styles.rule}>
          <Text style={styles.text}>{` ${index + 1}. `}</Text>
          <Text style={[styles.text, styles.ruleText]}>{rule}</Text>
        </View>
      ))}
      {note ? <Text style={[styles.text, styles.bold]}>{note}</Text> : null}
      <DashedSectionDivider />
    </View>
  ) : null;

export const Faqs = ({ faqs }: Pick<PredictionConfig, 'faqs'>) =>
  faqs?.length ? (
    <View>
      <Heading text={texts.FAQS} />
      {faqs.map(({ q: question, a: answer }, index) => (
        <View key={index} style={styles.answer}>
          <Text style={[styles.text, styles.bold]}>{`${question} `}</Text>
          <Text style={styles.text}>{answer}</Text>
        </View>
      ))}
    </View>
  ) : null;

const styles = StyleSheet.create({
  heading: { fontSize: 18, marginBottom: ScreenSpacing.SMALL },
  prizes: { gap: ScreenSpacing.SMALL, marginTop: ScreenSpacing.DEFAULT },
  prize: {
    padding: ScreenSpacing.SMALL,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.extras.pink,
    borderRadius: BorderRadius.SMALL,
    backgroundColor: colors.prediction.prize,
  },
  rule: { flexDirection: 'row' },
  ruleText: { flex: 1 },
  text: { ...typography.body.default, color: colors.gray.dark },
  bold: { fontWeight: FontWeights.BOLD },
  answer: { marginBottom: ScreenSpacing.DEFAULT },
});
