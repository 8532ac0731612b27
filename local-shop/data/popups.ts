import { bannerAddress } from '../pictures/addresses';

/**
 * Values of the flag `shop_popup`, which a person or a journey can set. "upgrade" is sent with the
 * customer data, "thanks" opens after an order.
 */
export const POPUPS = ['none', 'message', 'promotion', 'picture', 'film', 'update', 'forced', 'upgrade', 'thanks'];

/** Popups that can open on the home screen. */
export const popups = (origin: string): Record<string, object> => ({
  message: { message: { title: 'Rain in the city', message: 'Our riders are driving carefully today. Your order may be a little late.', button_texts: { oktext: 'OK' } } },
  promotion: { promotion: { id: 'winter-sale', show_once: 1, title: 'Winter sale', content: 'Lower prices on fish, chicken and much more, until Sunday night.', oktext: 'Show me', img: bannerAddress(origin, 'winter-sale') } },
  picture: { promotion: { id: 'winter-picture', show_once: 1, img: bannerAddress(origin, 'winter-sale'), full_image: 1 } },
  forced: { update: { title: 'Time for an update', message: 'Please update the app to continue ordering.', update_url: `${origin}/invite.html`, play_store_update: 1, mandatory: 1 } },
  film: { promotion: { id: 'kitchen-film', show_once: 1, img: `${origin}/pictures/films/kitchen.mp4`, full_image: 1 } },
  update: {
    update: {
      title: 'A better Kelvaro', message: 'The new version opens faster.', update_url: `${origin}/invite.html`, play_store_update: 1,
      button_texts: { update_now: 'Update', update_later: 'Later' },
    },
  },
});
