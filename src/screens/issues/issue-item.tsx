import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Button, ButtonSize, CheckBox, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import { runWithLoader } from '@/design-system/loader';
import { TextArea } from '@/design-system/text-area';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import type { OrderItem } from '@/features/orders/order-details';
import type { HelpTopic } from '@/features/orders/order-issues';
import { getReportError, getReportIssueConfig, submitOrderIssueMutation, type ReportResponse } from '@/features/orders/report-issue';
import { runMutation } from '@/state/query-client';

import { IssueFold } from './issue-fold';
import { PhotoBoxes } from './photo-boxes';
import { PreviewImagePopup } from './preview-image-popup';
import { useIssuePhoto } from './use-issue-photo';

const texts = AppStrings.orderIssue;
const EMPTY = { selectedIds: [] as string[], comment: '', canSubmit: false, photo: '', product: '', label: '' };

interface Props {
  issueTopic: HelpTopic;
  isOpen: boolean;
  onPress: () => void;
  orderId: string;
  /** The `hash` from the response with the reported issues. Each photo upload sends it back to the server. */
  hash: string;
  orderItems: OrderItem[];
  onReported: (response: ReportResponse) => void;
  onTrackOrder: () => void;
}

/** Help topic with the form to report it as an issue. */
export function IssueItem({ issueTopic, isOpen, onPress, orderId, hash, orderItems, onReported, onTrackOrder }: Props) {
  const config = getReportIssueConfig(issueTopic);
  const { items, showInputField, photos, showSubmitButton } = config;
  const [form, setForm] = useState(EMPTY);
  const change = (part: Partial<typeof EMPTY>) => setForm((last) => ({ ...last, ...part }));
  const { takePhoto, popup } = useIssuePhoto({ hash, orderId });
  const { selectedIds, comment } = form;
  const offeredItems = items ? orderItems : [];
  const getFormError = () => getReportError(config, form, offeredItems.length > 0);

  function toggle(id: string): void {
    const next = selectedIds.includes(id) ? selectedIds.filter((other) => other !== id) : [...selectedIds, id];
    // Disable the submit button when the customer deselects the last product, even if there is a comment.
    change({ selectedIds: next, canSubmit: next.length > 0 });
  }

  const submit = useOneAtATime(async () => {
    const formError = getFormError();
    if (formError) return showErrorToast({ message: formError });
    const selected = selectedIds.flatMap((id) => offeredItems.filter(({ productId }) => productId === id));
    const [error, response] = await to(
      runWithLoader(() =>
        runMutation(submitOrderIssueMutation, {
          orderId,
          topicId: issueTopic.topic_id,
          topicTitle: issueTopic.title ?? '',
          message: comment.trim(),
          [items === 'missing' ? 'missingItems' : 'poorItems']: selected,
          imageUrl: form.photo || form.product,
          labelImageUrl: form.label,
          customerAction: 'ticket',
        }),
      ),
    );
    if (error) return showErrorToast({ error });
    setForm(EMPTY);
    onReported(response);
  });

  async function addPhoto(kind: 'photo' | 'product' | 'label'): Promise<void> {
    const formError = kind === 'photo' ? getFormError() : '';
    if (formError) return showErrorToast({ message: formError });
    const url = await takePhoto();
    if (url) change({ [kind]: url });
  }

  const isPhotoNext = photos === 'one';
  return (
    <IssueFold title={issueTopic.title ?? ''} isOpen={isOpen} onPress={onPress}>
      <FadeIn isShown={isOpen} duration={300} style={styles.form}>
        {(issueTopic.sub_heading || issueTopic.message) && <Text style={styles.text}>{issueTopic.sub_heading || issueTopic.message}</Text>}
        {offeredItems.map(({ productId, name }, index) => (
          <Pressable
            key={index}
            accessibilityRole="checkbox"
            aria-checked={selectedIds.includes(productId)}
            onPress={() => toggle(productId)}
            style={styles.item}
            testID={`orderItem-${productId}`}
          >
            <CheckBox isActive={selectedIds.includes(productId)} size={28} />
            <Text style={styles.name}>{name}</Text>
          </Pressable>
        ))}
        {showInputField && (
          <TextArea
            style={styles.comment}
            placeholder={texts.PLEASE_TELL_US_ABOUT_THE_ISSUE}
            value={comment}
            onChangeText={(text) => change({ comment: text, canSubmit: selectedIds.length > 0 || text.trim() !== '' })}
          />
        )}
        {photos === 'two' && <PhotoBoxes productUrl={form.product} labelUrl={form.label} onPress={(kind) => void addPhoto(kind)} />}
        {showSubmitButton && (
          <View style={styles.button}>
            <Button
              size={ButtonSize.LARGE}
              disableTextTransform
              title={isPhotoNext ? texts.SUBMIT_PHOTO : texts.SUBMIT_ISSUE}
              disabled={!form.canSubmit}
              onPress={() => void (isPhotoNext ? addPhoto('photo') : submit())}
              testID="submitButton"
            />
          </View>
        )}
        {Boolean(issueTopic.show_track_order_button) && (
          <View style={styles.button}>
            <Button size={ButtonSize.LARGE} title={texts.TRACK_ORDER} onPress={onTrackOrder} testID="trackOrderButton" />
          </View>
        )}
      </FadeIn>
      {isOpen && (
        <PreviewImagePopup key={form.photo} url={form.photo} onClose={() => change({ photo: '' })} onOkPress={() => void submit()} />
      )}
      {popup}
    </IssueFold>
  );
}

const styles = StyleSheet.create({
  comment: { height: 70, minHeight: 0 },
  form: { gap: 12, marginBottom: 8 },
  text: { ...typography.body.default, color: colors.gray.dark },
  item: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { ...typography.body.default, flex: 1, color: colors.neutral.black },
  button: { alignSelf: 'flex-end' },
});
