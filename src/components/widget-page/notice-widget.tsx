/*
 * Renders one configured message in a box, or nothing if there is no text. The widget's `key`
 * selects the text: a few keys have their own hooks, and other keys are looked up in the app data.
 * The same key decides the look and behaviour, since only the wallet message gets the wallet box
 * and reacts to taps. The text may contain HTML, so it passes through a lazily loaded renderer
 * with a plain text placeholder.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { htmlToText } from '@/core/html-to-text';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { toStringSafe } from '@/core/texts';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';
import { useKelcoinData } from '@/features/account/credit-info';
import { useAppData } from '@/state/app-init';
import { useKelmeritMessage, useUserOffer } from '@/state/customer';
import { useFactoryExpressInfo } from '@/state/delivery-time';

/**
 * Selects the text in `useNotice` and the tappable variant in `NoticeWidget`, so both have to use
 * this constant.
 */
const WALLET_MESSAGE = 'kelmerit_message';

/**
 * Without a cut-off time, the result is an empty string, which hides the widget. With the cut-off
 * `14:00` and the slot `today`, the text is `ORDER_BEFORE`, `14:00`, `FOR` and `today`, joined by
 * spaces.
 */
function useCutOffNotice(): string {
  const slot = useFactoryExpressInfo();
  const { ORDER_BEFORE, FOR } = AppStrings.product;
  return slot?.cutoff ? `${ORDER_BEFORE} ${slot.cutoff} ${FOR} ${slot.slot}` : '';
}

/** Returns the message about the customer's coins. Returns null if the balance is 0, because an old message may still mention coins. */
function useWalletMessage(): string | null {
  // `Number` makes `'0'` and `'0.00'` count as 0. An undefined balance becomes NaN, which isn't 0,
  // so the message still shows while the balance is unknown.
  const message = useKelmeritMessage();
  return Number(useKelcoinData().balance) === 0 ? null : message;
}

/** Returns the text for a widget's `key`. */
export function useNotice({ key }: { key: string | undefined }): string {
  // Calls the hooks for all special keys in each render, whatever `key` is, because hooks can't be
  // called conditionally.
  const texts: Record<string, unknown> = {
    user_offer: useUserOffer(),
    factory_express_notice: useCutOffNotice(),
    [WALLET_MESSAGE]: useWalletMessage(),
  };
  const configured = useAppData(key);
  // Tests whether the key exists, not whether its text is filled. A wallet message that is null
  // because of a zero balance therefore doesn't fall back to the app data.
  return toStringSafe(key && key in texts ? texts[key] : configured);
}

interface NoticeProps {
  /** HTML text. */
  message?: string;
}

/** Renders a message as plain text until the HTML renderer has loaded. */
function NoticeText({ message = '', tagsStyles }: NoticeProps & { tagsStyles: typeof noticeTags | typeof walletTags }) {
  // The added `div` gives text without tags an element that `tagsStyles.div` can style. The
  // placeholder uses the same style, so the text keeps its look when the renderer takes over.
  return (
    <LazyHTML
      placeholder={<Text style={tagsStyles.div}>{htmlToText(message)}</Text>}
      body={`<div>${message}</div>`}
      tagsStyles={tagsStyles}
    />
  );
}

const Notice = ({ message }: NoticeProps) => (
  <View style={styles.notice}>
    <NoticeText message={message} tagsStyles={noticeTags} />
  </View>
);
const KelmeritNotice = ({ message }: NoticeProps) => (
  <View style={styles.wallet}>
    <NoticeText message={message} tagsStyles={walletTags} />
  </View>
);

/** Short message for the customer. A tap on the message about the customer's coins opens the wallet. */
export const NoticeWidget = memo(function NoticeWidget({ widget }: { widget: WidgetConfigItem }) {
  const navigation = useNavigation();
  const message = useNotice({ key: widget.key });
  // Comes after the hooks, which have to run in each render. The comparison with `'undefined'`
  // also hides a missing value that has been turned into a string.
  if (!message || message === 'undefined') return null;
  const isWallet = widget.key === WALLET_MESSAGE;
  // Both kinds of message share this `Pressable`. For a normal notice it is disabled and has no
  // button role, so the handler can't run and the text isn't announced as a button.
  return (
    <Pressable
      disabled={!isWallet}
      accessibilityRole={isWallet ? 'button' : undefined}
      onPress={() => navigation.navigate('Kelcoin')}
      style={styles.widget}
      testID="noticeWidget"
    >
      {isWallet ? <KelmeritNotice message={message} /> : <Notice message={message} />}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  widget: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
  notice: {
    padding: 4,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.state.error,
    borderRadius: BorderRadius.SMALL,
    backgroundColor: colors.neutral.white,
  },
  wallet: {
    alignItems: 'center',
    padding: 8,
    borderWidth: 1,
    borderColor: colors.wallet.border,
    borderRadius: 20,
    backgroundColor: colors.wallet.background,
  },
});

/**
 * `noticeTags` and `walletTags` are defined below the components that use them. This works because
 * the components read them only when they render, after the module has loaded. `as const` keeps
 * `'center'` a literal type instead of a general string.
 */
const noticeTags = { div: { color: colors.state.error, fontSize: 13, fontWeight: FontWeights.MEDIUM, textAlign: 'center' } } as const;
/**
 * Spread after the typography in `walletTags`, so its colour and zero margin win over the values
 * there.
 */
const centred = { margin: 0, color: colors.wallet.text, textAlign: 'center' } as const;
/**
 * `flatten` returns a plain style object, which can be spread and extended. The `div` entry isn't
 * centred itself: the wallet box centres its content with `alignItems`.
 */
const walletTags = {
  h1: { ...StyleSheet.flatten(typography.title.bold), ...centred },
  h2: { ...StyleSheet.flatten(typography.body.default), ...centred },
  div: { ...StyleSheet.flatten(typography.body.default), fontWeight: FontWeights.MEDIUM, color: colors.wallet.text },
} as const;
