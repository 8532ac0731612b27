import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';

import { Text, colors, typography } from '@/design-system';
import { useSubscriptionTcUrl } from '@/state/vip-config';

export function TermsLink({ title, testID }: { title: string; testID: string }) {
  const navigation = useNavigation();
  const url = useSubscriptionTcUrl();
  if (!url) return null;
  return (
    <Pressable accessibilityRole="link" onPress={() => navigation.navigate('WebViewScreen', { url })} style={styles.link} testID={testID}>
      <Text style={styles.text} testID="vipTerms">
        {title}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, alignSelf: 'center', justifyContent: 'center' },
  text: { ...typography.body.default, textAlign: 'center', textDecorationLine: 'underline', color: colors.neutral.white },
});
