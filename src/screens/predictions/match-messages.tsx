import { StyleSheet, View } from 'react-native';

import { useCountDownWithEndTime } from '@/components/countdown/counters';
import { AppStrings } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import {
  canPredictMatch,
  getMatchTimingMessage,
  getPredictionStreakMessage,
  getPredictionTimingMessage,
  hasPredictionOpened,
  isMatchExpired,
} from '@/features/predictions/match-rules';
import type { PredictionMatchItem } from '@/features/predictions/prediction-records';
import { useCurrency } from '@/state/app-init';
import { isToday } from '@/state/store-slots';

import { PredictionTitle } from './prediction-title';
import { PrizeBadge } from './prize-badge';

const texts = AppStrings.prediction;
const SMART_ICON = staticFile('images/mobile/icons/smart.png');

const Message = ({ text }: { text: string }) => (text ? <Text style={styles.text}>{text}</Text> : null);

function getWindowMessage(match: PredictionMatchItem): string {
  if (isMatchExpired(match)) return texts.WINDOW_EXPIRED;
  // If predictions are already open, don't show the time when they open.
  return hasPredictionOpened(match) ? '' : getPredictionTimingMessage(match);
}

/** Counts down the last hour of the prediction window. */
function Countdown({ match }: { match: PredictionMatchItem }) {
  const shouldStart = !match.saved_prediction;
  const timeLeft = useCountDownWithEndTime({ endTime: match.predict_end, duration: 1, format: 'mm[:]ss', shouldStart });
  if (!timeLeft) return null;
  return (
    <>
      <Message text={texts.COUNTDOWN_MESSAGE} />
      <Text style={styles.timeLeft}>{timeLeft}</Text>
    </>
  );
}

/** Shows what a correct prediction wins, and what a wrong one may cost. */
function Stakes({ match }: { match: PredictionMatchItem }) {
  const currency = useCurrency();
  const isExpired = isMatchExpired(match);
  const prize = getPredictionStreakMessage({ match, currency });
  return (
    <>
      {prize && (!isExpired || match.saved_prediction) ? <PrizeBadge text={prize} /> : null}
      {!isExpired && Number(match.cashback_lose) > 0 && (
        <View style={styles.warning}>
          <Text style={styles.warningText}>{`Choose wisely or Lose ${currency}${match.cashback_lose} Kelcoin`}</Text>
          <Image source={{ uri: SMART_ICON }} style={styles.icon} />
        </View>
      )}
    </>
  );
}

export function MatchMessages({ match, isActiveMatch }: { match: PredictionMatchItem; isActiveMatch: boolean }) {
  const isSaved = Boolean(match.saved_prediction);
  const isExpired = isMatchExpired(match);
  return (
    <View style={styles.block}>
      <PredictionTitle title={isToday(match.start_time) ? texts.TODAYS_MATCH : texts.UPCOMING_MATCH} />
      {isActiveMatch && !isExpired && <Message text={getMatchTimingMessage(match)} />}
      {(!isActiveMatch || (!isSaved && !canPredictMatch(match))) && <Message text={getWindowMessage(match)} />}
      <Countdown match={match} />
      {isActiveMatch && isSaved && isExpired && <Message text={texts.RESULT_AWAITED} />}
      {isActiveMatch && <Stakes match={match} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: ScreenSpacing.SMALL },
  text: { ...typography.body.default, color: colors.gray.dark, textAlign: 'center' },
  timeLeft: { ...typography.price.small, color: colors.state.error, fontVariant: ['tabular-nums'] },
  warning: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  warningText: { ...typography.price.small, color: colors.gray.dark, flexShrink: 1 },
  icon: { width: 24, height: 24 },
});
