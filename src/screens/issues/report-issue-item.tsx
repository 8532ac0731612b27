import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Button, ButtonSize, ButtonTypes, FontWeights, Icon, Spinner, Text, colors, typography } from '@/design-system';
import { TextArea } from '@/design-system/text-area';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { ReportIssueAction, getIssueStatusInfo, getReportedDate, useGetIssueCommentsQuery, type ReportedIssue } from '@/features/orders/order-issues';
import { hasMinimumCommentChar, issueSubmission } from '@/features/orders/report-issue';
import { runMutation } from '@/state/query-client';

import { IssueComments } from './issue-comments';
import { IssueFold } from './issue-fold';

const texts = AppStrings.orderIssue;
const { OPEN, UPDATE, CLOSED, RE_OPEN } = ReportIssueAction;

const Answer = ({ text }: { text: string }) =>
  text ? (
    <View style={styles.answer}>
      <Icon name="information-circle-outline" size={20} color={colors.accent.secondary} />
      <Text style={styles.bold}>{text}</Text>
    </View>
  ) : null;

interface Props {
  data: ReportedIssue;
  isOpen: boolean;
  onPress: () => void;
  orderId: string;
}

/** Something that was reported, what was said about it since, and how to go on. */
export function ReportIssueItem({ data, isOpen, onPress, orderId }: Props) {
  const { ticketNumber, title, message, reportedText, issueDescription } = data;
  const { data: thread, isLoading, refetch } = useGetIssueCommentsQuery({ ticketNumber });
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
    const report = { orderId, topicId: data.topicId, topicTitle: title, message: comment.trim(), customerAction, ticketNumber };
    const [error] = await to(runMutation(issueSubmission, report));
    if (error) showErrorToast({ message: 'Please try again' });
    else setComment('');
    await refetch();
    setSending(false);
  });
  /** The first press opens the box to write in. */
  const write = (action: 'update' | 'reopen') => (isWriting ? void send(action) : setWriting(true));

  const status = getIssueStatusInfo({
    actionPerformed: thread ? data.action_performed : OPEN,
    ticketNumber,
    updatedTime: getReportedDate(data.reportedDate),
  });
  const isTicketOpen = thread?.ticket_status === OPEN;
  return (
    <IssueFold title={title} isOpen={isOpen} onPress={onPress}>
      {isOpen && message !== '' && <Text style={styles.text}>{message}</Text>}
      {isOpen && isLoading && <Spinner />}
      {isOpen && !thread && reportedText !== '' && <Text style={styles.text}>{issueDescription}</Text>}
      {isOpen && thread && (
        <View>
          {thread.comments?.map((entry, index) => (
            <IssueComments key={index} comment={entry} />
          ))}
        </View>
      )}
      {(thread || reportedText !== '') && <Text style={styles.status}>{status}</Text>}
      {isOpen && thread?.ticket_status !== CLOSED && <Answer text={reportedText} />}
      {isOpen && thread && isWriting && (
        <TextArea numberOfLines={4} placeholder={texts.PLEASE_TELL_US_ABOUT_THE_ISSUE} value={comment} onChangeText={setComment} />
      )}
      {isOpen && isSending && <Spinner />}
      {isOpen && thread && !isSending && (
        <View style={styles.buttons}>
          {isTicketOpen && (
            <Button size={ButtonSize.SMALL} type={ButtonTypes.OUTLINE} disableTextTransform title={texts.UPDATE_ISSUE} onPress={() => write(UPDATE)} testID="updateIssue" />
          )}
          {isTicketOpen && !isWriting && (
            <Button size={ButtonSize.SMALL} disableTextTransform title={texts.CLOSE_ISSUE} onPress={() => void send(CLOSED)} testID="closeIssue" />
          )}
          {thread.ticket_status === CLOSED && (
            <Button size={ButtonSize.SMALL} type={ButtonTypes.OUTLINE} disableTextTransform title={texts.REOPEN_ISSUE} onPress={() => write(RE_OPEN)} testID="reopenIssue" />
          )}
        </View>
      )}
    </IssueFold>
  );
}

const styles = StyleSheet.create({
  text: { ...typography.body.default, color: colors.neutral.black },
  status: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.gray.medium },
  answer: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bold: { ...typography.body.default, flex: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
