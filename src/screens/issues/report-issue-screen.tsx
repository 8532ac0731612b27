import { useFocusEffect, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { View } from 'react-native';

import { useCancelOrder } from '@/components/orders/use-cancel-order';
import { AppStrings } from '@/core/app-strings';
import { ProductType } from '@/core/records/product';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { InfoPopup } from '@/design-system/info-popup';
import { useOrderDetailsQuery } from '@/features/orders/order-details';
import { useOrderIssuesQuery, type HelpTopic, type ReportedIssue } from '@/features/orders/order-issues';
import type { ReportResponse } from '@/features/orders/report-issue';
import { useIsReportIssueEnabled } from '@/state/app-init';

import { ContactButtons } from './contact-buttons';
import { IssueItem } from './issue-item';
import { ReportIssueItem } from './report-issue-item';

const texts = AppStrings.orderIssue;

const getUniqueReportedIssueKey = ({ topicId }: ReportedIssue): string => `${topicId}-reportedIssue`;

/** Holds which issue or topic is expanded. Expands the latest issue when the screen gets focus, and when a new issue or status arrives. */
function useOpenItem(latest: ReportedIssue | undefined) {
  const latestKey = latest ? getUniqueReportedIssueKey(latest) : '';
  const latestState = latest ? `${latest.ticketNumber} ${latest.action_performed}` : '';
  const [openKey, setOpenKey] = useState('');
  const [seenState, setSeenState] = useState('');
  if (seenState !== latestState) {
    setSeenState(latestState);
    setOpenKey(latestKey);
  }
  useFocusEffect(
    useCallback(() => {
      if (latestKey) setOpenKey(latestKey);
    }, [latestKey]),
  );
  const close = (key: string) => setOpenKey((open) => (open === key ? '' : open));
  return { openKey, close, toggle: (key: string) => setOpenKey((open) => (open === key ? '' : key)) };
}

const Heading = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={{ ...typography.title.semiBold, color: colors.neutral.black }}>
    {children}
  </Text>
);

/** Lists the reported issues of an order, and the topics for a new one. */
export function ReportIssueScreen() {
  const navigation = useNavigation();
  const params = useRoute<RouteProp<RouteParams, 'Issues'>>().params;
  const { orderId, createdTimeStamp } = params;
  const { data: issues } = useOrderIssuesQuery({ orderId });
  const { data: order } = useOrderDetailsQuery({ orderId, createdTimeStamp });
  const isEnabled = useIsReportIssueEnabled();
  const { askToCancel, popups } = useCancelOrder(() => navigation.navigate('Orders'));
  const [response, setResponse] = useState<ReportResponse | null>(null);

  const reports = issues?.reportedIssues ?? [];
  const { openKey, close, toggle } = useOpenItem(reports.at(-1));
  const [isReportingMore, setReportingMore] = useState(false);
  // If the order has reported issues, show the topics only after a tap on the button for another issue.
  const areTopicsWanted = !reports.length || isReportingMore;
  const topics = isEnabled && order?.orderIssueReportable ? (issues?.helpTopics ?? []) : [];
  const areTopicsShown = areTopicsWanted && topics.length > 0;

  function openTopic({ action = '', topic_id }: HelpTopic): void {
    if (action.toLowerCase() === 'cancel') askToCancel(orderId);
    else toggle(String(topic_id));
  }
  function showResponse({ topic_id }: HelpTopic, received: ReportResponse): void {
    if (received.show_message_in_app !== '1' || !received.text) return;
    setResponse(received);
    close(String(topic_id));
  }

  return (
    <>
      <FormPage showsVerticalScrollIndicator={false}>
        {reports.length > 0 && <Heading>{reports.length > 1 ? texts.REPORTED_ISSUES : texts.REPORTED_ISSUE}</Heading>}
        {reports.length > 0 && (
          <View style={{ gap: ScreenSpacing.SMALL }}>
            {reports.map((report) => {
              const key = getUniqueReportedIssueKey(report);
              return <ReportIssueItem key={key} issue={report} isOpen={openKey === key} onPress={() => toggle(key)} orderId={orderId} />;
            })}
          </View>
        )}
        {reports.length > 0 && !areTopicsShown && (
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            title={texts.REPORT_ANOTHER_ISSUE}
            onPress={() => setReportingMore(true)}
            testID="reportIssueButton"
          />
        )}
        {areTopicsShown && <Heading>{texts.PLEASE_SELECT_YOUR_ISSUE}</Heading>}
        {areTopicsShown &&
          topics
            .filter(({ topic_id }) => !reports.some(({ topicId }) => topicId === String(topic_id)))
            .map((topic) => (
              <IssueItem
                key={topic.topic_id}
                issueTopic={topic}
                isOpen={openKey === String(topic.topic_id)}
                onPress={() => openTopic(topic)}
                orderId={orderId}
                hash={issues?.hash ?? ''}
                orderItems={order?.items.filter(({ entityType }) => entityType !== ProductType.VIRTUAL) ?? []}
                onReported={(received) => showResponse(topic, received)}
                onTrackOrder={() => navigation.navigate('Track', params)}
              />
            ))}
        {areTopicsWanted && openKey === '' && <ContactButtons createdTimeStamp={createdTimeStamp} />}
      </FormPage>
      {popups}
      <InfoPopup
        visible={response !== null}
        title={response?.title || texts.INFO}
        body={response?.text}
        okText={AppStrings.ordered.OK}
        closePopup={() => setResponse(null)}
      />
    </>
  );
}
