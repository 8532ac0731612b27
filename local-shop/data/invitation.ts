import { goodsAddress } from '../pictures/addresses';
import { priceIn } from '../shelf';
import type { CountryCode } from '../world/places';

/** Returns the coins that each of the two friends gets for an invitation. */
export const invitationCoins = (country: CountryCode): number => Number(priceIn(country, 100));

/** Returns the content of the referral screen. */
export function invitation(origin: string, country: CountryCode) {
  const coins = invitationCoins(country);
  return {
    title_img: goodsAddress(origin, 'prawns-cooked'),
    title: 'Good food is better shared',
    text: `${coins} Kelcoins for you, ${coins} for your friend`,
    invite_msg: `I buy my fish and meat at Kelvaro: fresh, clean and at the door in time. Order with my number {mobile} and we both get ${coins} Kelcoins.`,
    invite_url: `${origin}/invite.html`,
    actions: [
      { img: `${origin}/images/mobile/invite/send.png`, title: 'Invite', text: 'Send your friends the link.' },
      { img: `${origin}/images/mobile/invite/order.png`, title: 'They order', text: 'Their first order must be delivered.' },
      { img: `${origin}/images/mobile/invite/win.png`, title: 'Both of you win', text: `${coins} Kelcoins each, on the next day.` },
    ],
    tnc: ['Only numbers that are new to us count.', 'Kelcoins from invitations are valid for 180 days.', 'Ten friends a month at most.'],
  };
}
