/*
 * Builds the texts and pictures of the referral screen for one country. `invitationCoins` picks
 * the number of coins, and `invitation` turns it into text, so the amount that is promised comes
 * from the same function that other code can call for the number.
 */
import { priceIn } from '../money';
import { photoUrl } from '../pictures/image-urls';
import { coinsText } from '../wallet';
import type { CountryCode } from '../world/places';

/** Returns the coins that each of the two friends gets for an invitation. */
export const invitationCoins = (country: CountryCode): number => priceIn(country, { IN: 100, AE: 10, OM: 1 });

/** Returns the content of the referral screen. */
export function invitation(origin: string, country: CountryCode) {
  // Both friends get the same amount, so one text serves all four places below. `{mobile}` in the
  // message has no dollar sign and therefore stays in the string as a placeholder.
  const reward = coinsText(invitationCoins(country));
  return {
    title_img: photoUrl(origin, 'prawns-cooked'),
    title: 'Good food is better shared',
    text: `${reward} for you, ${reward} for your friend`,
    invite_msg: `I buy fresh fish and meat on Kelvaro. Enter my number {mobile} when you sign up, and we both get ${reward}.`,
    invite_url: `${origin}/invite.html`,
    actions: [
      { img: `${origin}/images/mobile/invite/send.png`, title: 'Invite', text: 'Send the link to your friends.' },
      { img: `${origin}/images/mobile/invite/order.png`, title: 'Your friend joins', text: 'Your friend enters your mobile number at sign-up.' },
      { img: `${origin}/images/mobile/invite/win.png`, title: 'You both win', text: `You get ${reward} each.` },
    ],
    tnc: ['Only valid for friends who are new to Kelvaro.', 'Kelcoins from invitations are valid for 180 days.', 'You can invite up to 10 friends a month.'],
  };
}
