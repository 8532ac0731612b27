/*
 * Splits an offer message around the first match of a phrase, so that the phrase can have its own
 * text style.
 */
import { Text, colors, typography } from '@/design-system';
import { FontWeights } from '@/design-system/tokens';

/** Renders `message`, with the part that matches `boldText` in bold. */
export function ProgressiveOfferText({ message, boldText }: { message?: string; boldText?: string }) {
  if (!message) return null;
  // The search ignores case, and -1 leaves the message plain.
  const start = boldText ? message.toLowerCase().indexOf(boldText.toLowerCase()) : -1;
  // For "Get FREE delivery" and "free", `start` is 4 and `end` is 8, so the message's own "FREE"
  // is shown.
  const end = start + (boldText?.length ?? 0);
  return (
    <Text numberOfLines={2} style={text}>
      {start < 0 ? (
        message
      ) : (
        <>
          {message.slice(0, start)}
          <Text style={bold}>{message.slice(start, end)}</Text>
          {message.slice(end)}
        </>
      )}
    </Text>
  );
}

const text = [typography.body.default, { color: colors.neutral.black }];
const bold = { fontWeight: FontWeights.BOLD };
