import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Button, ButtonSize, ButtonTypes, FontWeights, Icon, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import { TextArea } from '@/design-system/text-area';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import {
  ReportIssueAction,
  getIssueStatusInfo,
  getReportedDate,
  useGetIssueCommentsQuery,
  type ReportedIssue,
} from '@/features/orders/order-issues';
import { hasMinimumCommentChar, submitOrderIssueMutation } from '@/features/orders/report-issue';
import { runMutation } from '@/state/query-client';

import { IssueComments } from './issue-comments';
import { IssueFold } from './issue-fold';

const texts = AppStrings.orderIssue;
const { OPEN, UPDATE, CLOSED, RE_OPEN } = ReportIssueAction;

const InfoText = ({ text }: { text: string }) =>
  text ? (
    <View style={styles.info}>
      <Icon name="information-circle-outline" size={20} color={colors.accent.secondary} />
      <Text style={styles.bold}>{text}</Text>
    </View>
  ) : null;

interface Props {
  issue: ReportedIssue;
  isOpen: boolean;
  onPress: () => void;
  orderId: string;
}

/** A reported issue with its comments, and the buttons to update, close or reopen it. */
export function ReportIssueItem({ issue, isOpen, onPress, orderId }: Props) {
  const { ticketNumber, title, message, reportedText, issueDescription } = issue;
  const { data, isLoading, refetch } = useGetIssueCommentsQuery({ ticketNumber });
  // The issue is read-only until its comments have loaded.
  const { comments, ticket_status: ticketStatus } = data ?? {};
  const [isWriting, setWriting] = useState(false);
  const [comment, setComment] = useState('');
  const [isSending, setSending] = useState(false);

  const send = useOneAtATime(async (customerAction: 'update' | 'closed' | 'reopen') => {
    Keyboard.dismiss();
    if (customerAction !== CLOSED && !hasMinimumCommentChar(comment)) {
      return showErrorToast({ message: texts.PLEASE_TELL_USE_MORE_ABOUT_THE_ISSUE });
    }
    setSending(true);
    setWriting(false);
    const report = { orderId, topicId: issue.topicId, topicTitle: title, message: comment.trim(), customerAction, ticketNumber };
    const [error] = await to(runMutation(submitOrderIssueMutation, report));
    if (error) showErrorToast({ message: 'Please try again' });
    else {
      setComment('');
      await refetch();
    }
    setSending(false);
  });
  /** The first tap opens the text field, the second tap sends the comment. */
  const write = (action: 'update' | 'reopen') => (isWriting ? void send(action) : setWriting(true));

  const status = getIssueStatusInfo({
    actionPerformed: comments ? issue.action_performed : OPEN,
    ticketNumber,
    updatedTime: getReportedDate(issue.reportedDate),
  });
  const isTicketOpen = ticketStatus === OPEN;
  return (
    <IssueFold title={title} isOpen={isOpen} onPress={onPress}>
      <FadeIn isShown={isOpen} duration={300} style={styles.part}>
        {message !== '' && <Text style={styles.message}>{message}</Text>}
        {isLoading && <Spinner />}
        {!comments && reportedText !== '' && <Text style={styles.text}>{issueDescription}</Text>}
        {comments && (
          <View>
            {comments.map((entry, index) => (
              <IssueComments key={index} comment={entry} />
            ))}
          </View>
        )}
        {isSending && <Spinner />}
      </FadeIn>
      {(comments || reportedText !== '') && <Text style={styles.status}>{status}</Text>}
      <FadeIn isShown={isOpen} duration={300} style={styles.part}>
        {!(comments && ticketStatus === CLOSED) && <InfoText text={reportedText} />}
        {comments && isWriting && (
          <TextArea placeholder={texts.PLEASE_TELL_US_ABOUT_THE_ISSUE} value={comment} onChangeText={setComment} style={styles.comment} />
        )}
        {comments && !isSending && (
          <View style={styles.buttons}>
            {isTicketOpen && (
              <Button
                size={ButtonSize.SMALL}
                type={ButtonTypes.OUTLINE}
                disableTextTransform
                title={texts.UPDATE_ISSUE}
                onPress={() => write(UPDATE)}
                testID="updateIssue"
              />
            )}
            {isTicketOpen && !isWriting && (
              <Button
                size={ButtonSize.SMALL}
                disableTextTransform
                title={texts.CLOSE_ISSUE}
                onPress={() => void send(CLOSED)}
                testID="closeIssue"
              />
            )}
            {ticketStatus === CLOSED && (
              <Button
                size={ButtonSize.SMALL}
                type={ButtonTypes.OUTLINE}
                disableTextTransform
                title={texts.REOPEN_ISSUE}
                onPress={() => write(RE_OPEN)}
                testID="reopenIssue"
              />
            )}
          </View>
        )}
      </FadeIn>
    </IssueFold>
  );
}

const styles = StyleSheet.create({
  part: { gap: ScreenSpacing.DEFAULT },
  comment: { height: 100, minHeight: 0 },
  message: { ...typography.body.small, color: colors.neutral.black },
  text: { ...typography.body.default, color: colors.neutral.black },
  status: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.gray.medium },
  info: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bold: { ...typography.body.default, flex: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
