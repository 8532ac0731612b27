import { bannerUrl } from '../pictures/image-urls';

/**
 * Values of the flag `shop_popup`, which a person or a journey can set. "upgrade" is sent with the
 * customer data, "thanks" opens after an order.
 */
export const POPUP_NAMES = ['none', 'message', 'promotion', 'image', 'video', 'update', 'forced', 'upgrade', 'thanks'];

/** Popups that can open on the home screen. */
export const popups = (origin: string): Record<string, object> => ({
  message: { message: { title: 'Rain in the city', message: 'Our riders are driving carefully today. Your order may be a little late.', button_texts: { oktext: 'OK' } } },
  promotion: { promotion: { id: 'winter-sale', show_once: 1, title: 'Winter sale', content: 'Lower prices on fish, chicken and much more, until Sunday night.', oktext: 'Show me', img: bannerUrl(origin, 'winter-sale') } },
  image: { promotion: { id: 'winter-picture', show_once: 1, img: bannerUrl(origin, 'winter-sale'), full_image: 1 } },
  forced: { update: { title: 'Time for an update', message: 'Please update the app to continue ordering.', update_url: `${origin}/invite.html`, play_store_update: 1, mandatory: 1 } },
  video: { promotion: { id: 'kitchen-film', show_once: 1, img: `${origin}/pictures/videos/kitchen.mp4`, full_image: 1 } },
  update: {
    update: {
      title: 'A better Kelvaro', message: 'The new version opens faster.', update_url: `${origin}/invite.html`, play_store_update: 1,
      button_texts: { update_now: 'Update', update_later: 'Later' },
    },
  },
});
