import { useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { readWriteAtoms, store, useAtomValue } from '@/core/atoms';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { setShownRatingOrderId } from '@/core/storage';
import { Button, ButtonSize, ButtonTypes, CheckBox, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LazyHTML } from '@/design-system/lazy-html';
import { runWithLoader } from '@/design-system/loader';
import { SheetTextInput, type SheetFieldProps } from '@/design-system/sheet-text-input';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { getReasons, submitRatingMutation, type Rating } from '@/features/orders/order-rating';
import { requestOrderRating, useOrderToRate, type OrderToRate } from '@/state/order-to-rate';
import { runMutation } from '@/state/query-client';

const texts = AppStrings.orderRating;
const STARS = [1, 2, 3, 4, 5];

function RatingStars({ rating, onChange }: { rating: number; onChange: (rating: number) => void }) {
  return (
    <View style={styles.stars}>
      {STARS.map((star) => (
        <Pressable
          key={star}
          accessibilityRole="button"
          accessibilityLabel={`${star} of ${STARS.length}`}
          aria-selected={star <= rating}
          onPress={() => onChange(star === rating ? 0 : star)}
          style={styles.star}
          testID={`star-${star}`}
        >
          <Icon name={star <= rating ? 'star' : 'star-outline'} size={32} color={colors.extras.gold} />
        </Pressable>
      ))}
    </View>
  );
}

interface ReasonsProps {
  rating: number;
  selected: readonly string[];
  onToggle: (reason: string) => void;
}

function Reasons({ rating, selected, onToggle }: ReasonsProps) {
  const reasons = getReasons(rating);
  if (!reasons.length) return null;
  return (
    <View>
      <Text style={styles.title}>{rating === 4 ? texts.WHAT_CAN_WE_IMPROVE : texts.WHAT_WENT_WRONG}</Text>
      <View style={styles.reasons}>
        {reasons.map((reason) => (
          <Pressable
            key={reason}
            accessibilityRole="checkbox"
            aria-checked={selected.includes(reason)}
            onPress={() => onToggle(reason)}
            hitSlop={8}
            style={styles.reason}
            testID={`reason-${reason}`}
          >
            <CheckBox isActive={selected.includes(reason)} size={28} color={colors.extras.gold} />
            <Text style={styles.text}>{reason}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

function Crates({ answer, onAnswer }: { answer: boolean | null; onAnswer: (answer: boolean) => void }) {
  const choices = [
    [texts.YES, true],
    [texts.NO, false],
  ] as const;
  return (
    <View style={styles.crates}>
      <Text style={styles.title}>{texts.VEGETABLES_TITLE}</Text>
      <View style={styles.choices}>
        {choices.map(([title, value]) => (
          <Button
            key={title}
            size={ButtonSize.LARGE}
            type={answer === value ? ButtonTypes.FILL : ButtonTypes.OUTLINE}
            accentColor={colors.gray.medium}
            disableTextTransform
            title={title}
            titleStyle={styles.quiet}
            onPress={() => onAnswer(value)}
          />
        ))}
      </View>
    </View>
  );
}

/** The form data. It is stored outside the form, which unmounts whenever another screen covers the home screen. */
const [, draftReadAtom, draftWriteAtom] = readWriteAtoms<Rating | null>(null);

function useDraft(orderId: Id): [Rating, (change: Partial<Rating>) => void] {
  const stored = useAtomValue(draftReadAtom);
  const draft = stored?.orderId === orderId ? stored : { orderId, rating: 0, reasons: [], comment: '', crates: null };
  return [draft, (change) => store.set(draftWriteAtom, { ...draft, ...change })];
}

/** Form for the rating. When the customer changes the stars, the selected reasons are kept, in case the stars are changed back. */
function RatingForm({ order, onClose }: { order: OrderToRate; onClose: () => void }) {
  const { order_id: orderId = '', product_id: productId, delivery_at = '', has_veg, text } = order;
  const [draft, change] = useDraft(orderId);
  const { rating, reasons, comment, crates } = draft;
  const commentField = useRef<SheetFieldProps['ref']['current']>(null);
  const paddingBottom = useBottomInset();

  const submit = useOneAtATime(async () => {
    const [error] = await to(runWithLoader(() => runMutation(submitRatingMutation, { ...draft, productId })));
    if (error) showErrorToast({ error });
    else onClose();
  });
  const toggle = (reason: string) =>
    change({ reasons: reasons.includes(reason) ? reasons.filter((other) => other !== reason) : [...reasons, reason] });

  return (
    <View style={[styles.form, { paddingBottom }]} testID="orderRating">
      {productId ? (
        text && <LazyHTML body={`<div>${text}</div>`} tagsStyles={{ div: titleOfProduct }} />
      ) : (
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.heading}>
            {texts.RATE_YOUR_LAST_ORDER}
          </Text>
          <Text style={styles.text}>{`${texts.ORDER} #${orderId}`}</Text>
          <Text style={styles.text}>{`${texts.DELIVERED_ON} ${delivery_at}`}</Text>
        </View>
      )}
      <RatingStars rating={rating} onChange={(stars) => change({ rating: stars })} />
      {!productId && <Reasons rating={rating} selected={reasons} onToggle={toggle} />}
      {rating > 0 && rating < 5 && (
        <SheetTextInput
          ref={commentField}
          multiline
          placeholder={texts.ANY_SUGGESTIONS}
          placeholderTextColor={colors.gray.light}
          value={comment}
          onChangeText={(newComment) => change({ comment: newComment })}
          style={styles.comment}
          testID="ratingComment"
        />
      )}
      <View style={styles.buttons}>
        <Button size={ButtonSize.LARGE} title={texts.SUBMIT} disabled={rating === 0} onPress={() => void submit()} testID="submitRating" />
        <Button
          size={ButtonSize.LARGE}
          type={ButtonTypes.OUTLINE}
          accentColor={colors.gray.medium}
          disableTextTransform
          title={texts.CANCEL}
          titleStyle={styles.quiet}
          onPress={onClose}
          testID="cancelRating"
        />
      </View>
      {rating > 0 && Boolean(has_veg) && <Crates answer={crates} onAnswer={(answer) => change({ crates: answer })} />}
    </View>
  );
}

/** Bottom sheet to rate an order. If the customer closes it, useAskForRating() doesn't ask again for this order. */
export function OrderRatingSheet() {
  const order = useOrderToRate();
  function close(): void {
    if (order?.order_id !== undefined) setShownRatingOrderId(order.order_id);
    requestOrderRating(null);
    store.set(draftWriteAtom, null);
  }
  return (
    <AppSheet isOpen={order !== null} onClose={close} hasCloseButton={false} radius={24}>
      {order && <RatingForm order={order} onClose={close} />}
    </AppSheet>
  );
}

const titleOfProduct = {
  marginTop: 8,
  fontSize: 16,
  textAlign: 'center',
  fontWeight: FontWeights.MEDIUM,
  color: colors.gray.dark,
} as const;
const styles = StyleSheet.create({
  form: { paddingHorizontal: 24, paddingTop: 16 },
  header: { alignItems: 'center', paddingBottom: 10, borderBottomWidth: 1, borderBottomColor: colors.background.medium },
  heading: { ...typography.title.bold, fontSize: 16, color: colors.neutral.black },
  text: { ...typography.body.default, flexShrink: 1, color: colors.gray.dark },
  // Small margins, because the touch target of each star extends 6 points above and below its icon.
  stars: { flexDirection: 'row', justifyContent: 'space-around', marginTop: 8, marginBottom: 10 },
  star: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  title: { ...typography.title.semiBold, marginBottom: 16, textAlign: 'center', color: colors.neutral.black },
  reasons: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  reason: { width: '50%', flexDirection: 'row', alignItems: 'center', gap: 12 },
  comment: {
    ...typography.body.default,
    color: colors.neutral.black,
    minHeight: 74,
    marginVertical: 24,
    padding: 16,
    borderWidth: 1,
    borderColor: colors.gray.light,
    borderRadius: 8,
    textAlignVertical: 'top',
  },
  buttons: { gap: 8 },
  quiet: { color: colors.gray.dark },
  crates: { marginTop: 16 },
  choices: { flexDirection: 'row', justifyContent: 'center', gap: 32 },
});
