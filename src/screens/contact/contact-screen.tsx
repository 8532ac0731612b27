import { useNavigation } from '@react-navigation/native';
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { LoadingFailed } from '@/components/loading-failed';
import { useAdjustAnalytics } from '@/components/use-adjust-analytics';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Button, ButtonSize, ButtonTypes, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useStoreInfoQuery, type StoreInfo } from '@/features/orders/store-info';
import { useIsLoggedIn } from '@/state/customer';

import { ContactDetails } from './contact-details';
import { StoreDetails } from './store-details';

const texts = AppStrings.Contact;
const NO_INFO: StoreInfo = { phone: '', email: '', whatsapp: '', marketed_by: '' };

const ContactScreenSkeletonLoader = () => (
  <View style={[styles.page, styles.content, styles.skeleton]} aria-busy>
    {[200, 180, 60, 60, 60, 60].map((height, block) => (
      <SkeletonLoader key={block} width="100%" height={height} skeletonStyles={styles.block} />
    ))}
  </View>
);

/** Asks signed-in customers whether they have a problem with an order. "Yes" opens their orders, "No" shows the contact details. */
function ContactIssues({ onContactDetailsClick }: { onContactDetailsClick: () => void }) {
  const navigation = useNavigation();
  return (
    <View style={styles.prompt}>
      <Text style={styles.text}>{texts.ISSUES_TEXT}</Text>
      <Button size={ButtonSize.LARGE} title={texts.YES} onPress={() => navigation.navigate('Orders')} testID="orderIssueButton" />
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.OUTLINE}
        title={texts.NO}
        onPress={onContactDetailsClick}
        testID="contactDetailsButton"
      />
    </View>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <Text accessibilityRole="header" style={styles.heading}>
      {title}
    </Text>
    {children}
  </View>
);

/** Contact details of customer support, and addresses of the stores and offices. */
export function ContactScreen() {
  const paddingBottom = useBottomInset();
  const isLoggedIn = useIsLoggedIn();
  const [areDetailsShown, setDetailsShown] = useState(!isLoggedIn);
  const { data, isLoading, isError, refetch } = useStoreInfoQuery();
  useAdjustAnalytics();

  if (isLoading) return <ContactScreenSkeletonLoader />;
  // If the request has failed, the nearby stores still show, because they come from the app-init response.
  const info = data?.data ?? NO_INFO;
  const { marketed_by: company, addresses = [] } = info;
  return (
    <ScrollView
      bounces={false}
      showsVerticalScrollIndicator={false}
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      {areDetailsShown ? (
        <>
          {isError ? <LoadingFailed retry={refetch} /> : <ContactDetails storeInfo={info} />}
          {company !== '' && (
            <Section title={texts.MARKETED_BY}>
              <Text style={styles.text}>{company}</Text>
            </Section>
          )}
          <StoreDetails />
          {addresses.length > 0 && (
            <Section title={texts.COMPANY_OFFICES}>
              {addresses.map((address) => (
                <Text key={address} style={styles.text}>
                  {address}
                </Text>
              ))}
            </Section>
          )}
        </>
      ) : (
        <ContactIssues onContactDetailsClick={() => setDetailsShown(true)} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.LARGE, padding: ScreenSpacing.DEFAULT },
  skeleton: { overflow: 'hidden' },
  block: { borderRadius: BorderRadius.LARGE },
  prompt: { gap: 16, paddingTop: 24 },
  section: { gap: 8 },
  heading: { ...typography.title.bold, fontWeight: FontWeights.BOLD, textAlign: 'center', color: colors.accent.primary },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.medium },
});
