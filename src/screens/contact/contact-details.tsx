import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Text, colors, typography } from '@/design-system';
import { getCallLink, getChatLink } from '@/features/orders/contact-links';
import type { StoreInfo } from '@/features/orders/store-info';
import { links } from '@/platform/links';
import { useIsGCC } from '@/state/location-info';

const texts = AppStrings.Contact;

interface ContactLinkProps {
  label?: string;
  value: string;
  /** Text after the link, on the same line. */
  end?: string;
  link: string;
  testID: string;
}

const ContactLink = ({ label, value, end, link, testID }: ContactLinkProps) =>
  value ? (
    <View style={styles.row}>
      {label && <Text style={styles.text}>{label}</Text>}
      <Pressable accessibilityRole="link" onPress={() => void to(links.openExternally(link))} style={styles.press} testID={testID}>
        <Text style={styles.text}>{value}</Text>
      </Pressable>
      {end && <Text style={styles.text}>{end}</Text>}
    </View>
  ) : null;

/** Links to call, message or email customer support. The texts differ in GCC countries. */
export function ContactDetails({ storeInfo: { phone, email, whatsapp, marketed_by } }: { storeInfo: StoreInfo }) {
  const isGCC = useIsGCC();
  return (
    <View>
      <Text accessibilityRole="header" style={styles.heading}>
        {isGCC ? texts.ANY_QUERIES : texts.FEEDBACK}
      </Text>
      {!isGCC && marketed_by !== '' && <Text style={styles.text}>{`${texts.WRITE_TO}\n${texts.MARKETED_OR_ADDRESS}`}</Text>}
      <ContactLink
        label={isGCC ? '' : texts.CALL_US}
        value={phone}
        end={isGCC ? '' : texts.OR}
        link={getCallLink(phone)}
        testID="phoneNumberText"
      />
      <ContactLink label={isGCC ? texts.WHATSAPP : texts.WHATSAPP_US} value={whatsapp} link={getChatLink(whatsapp)} testID="whatsappText" />
      <ContactLink label={isGCC ? '' : texts.EMAIL_US} value={email} link={`mailto:${email}`} testID="emailText" />
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { ...typography.title.bold, marginBottom: 8, textAlign: 'center', color: colors.accent.primary },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 4 },
  press: { minHeight: 44, justifyContent: 'center' },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.medium },
});
