import { priceIn } from '../money';
import { photoUrl } from '../pictures/image-urls';
import type { CountryCode } from '../world/places';

/** Returns the coins that each of the two friends gets for an invitation. */
export const invitationCoins = (country: CountryCode): number => Number(priceIn(country, 100));

/** Returns the content of the referral screen. */
export function invitation(origin: string, country: CountryCode) {
  const coins = invitationCoins(country);
  return {
    title_img: photoUrl(origin, 'prawns-cooked'),
    title: 'Good food is better shared',
    text: `${coins} Kelcoins for you, ${coins} for your friend`,
    invite_msg: `I buy fresh fish and meat from Kelvaro. Use my number {mobile} for your first order and we both get ${coins} Kelcoins.`,
    invite_url: `${origin}/invite.html`,
    actions: [
      { img: `${origin}/images/mobile/invite/send.png`, title: 'Invite', text: 'Send the link to your friends.' },
      { img: `${origin}/images/mobile/invite/order.png`, title: 'They order', text: 'Your friend gets their first order delivered.' },
      { img: `${origin}/images/mobile/invite/win.png`, title: 'Both of you win', text: `${coins} Kelcoins each, the next day.` },
    ],
    tnc: ['Valid only for friends who are new to Kelvaro.', 'Kelcoins from invitations are valid for 180 days.', 'You can invite up to 10 friends a month.'],
  };
}
