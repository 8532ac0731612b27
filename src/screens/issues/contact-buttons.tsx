import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, Text, colors, typography } from '@/design-system';
import { canCallAboutOrder } from '@/features/orders/order-rules';
import { useStoreInfoQuery } from '@/features/orders/store-info';
import { getCallLink } from '@/features/orders/contact-links';
import { links } from '@/platform/links';
import { useSupportMobileNumber } from '@/state/app-init';

const texts = AppStrings.orderIssue;
const open = (link: string) => void to(links.openExternally(link));

/** Buttons to call or email customer support about anything that the help topics don't cover. */
export function ContactButtons({ createdTimeStamp }: { createdTimeStamp?: string }) {
  const phone = useSupportMobileNumber();
  const email = useStoreInfoQuery().data?.data.email;
  return (
    <View style={styles.block}>
      <Text accessibilityRole="header" style={styles.title}>
        {texts.QUERIES_FEEDBACK}
      </Text>
      <Text style={styles.text}>{texts.FOR_MORE_QUERIES_REACH_US}</Text>
      <View style={styles.row}>
        {canCallAboutOrder(createdTimeStamp) && (
          <View style={styles.button}>
            <Button
              size={ButtonSize.LARGE}
              type={ButtonTypes.OUTLINE}
              icon={CustomIconNames.PHONE}
              title={texts.CALL_US}
              onPress={() => open(getCallLink(phone ?? ''))}
              testID="callUsButton"
            />
          </View>
        )}
        <View style={styles.button}>
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            icon="mail"
            title={texts.WRITE_TO_US}
            onPress={() => open(`mailto:${email ?? ''}`)}
            testID="mailButton"
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 16, marginTop: 8 },
  title: { ...typography.title.semiBold, marginBottom: 8, color: colors.neutral.black },
  text: { ...typography.body.default, textAlign: 'center' },
  row: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
