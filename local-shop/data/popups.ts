import { bannerUrl } from '../pictures/image-urls';

/**
 * Values of the flag `shop_popup`. Most of these popups are in `popups()`. "upgrade" is part of the customer data, and
 * "thanks" opens after an order in a city with KLV Daily.
 */
export const POPUP_NAMES = ['none', 'message', 'promotion', 'image', 'video', 'update', 'forced', 'upgrade', 'thanks'];

/** Popups that can open on the home screen. */
export const popups = (origin: string): Record<string, object> => ({
  message: { message: { title: 'Heavy rain today', message: 'Your delivery may take a little longer than usual. Thank you for your patience.', button_texts: { oktext: 'OK' } } },
  promotion: { promotion: { id: 'winter-sale', show_once: 1, title: 'Winter sale', content: 'Save on fish, chicken and much more until Sunday.', oktext: 'Shop now', img: bannerUrl(origin, 'winter-sale') } },
  image: { promotion: { id: 'winter-image', show_once: 1, img: bannerUrl(origin, 'winter-sale'), full_image: 1 } },
  forced: { update: { title: 'Update required', message: 'Please update the app to continue.', update_url: `${origin}/invite.html`, play_store_update: 1, mandatory: 1 } },
  video: { promotion: { id: 'kitchen-video', show_once: 1, img: `${origin}/pictures/videos/kitchen.mp4`, full_image: 1 } },
  update: {
    update: {
      title: 'Update available', message: 'The new version opens faster.', update_url: `${origin}/invite.html`, play_store_update: 1,
      button_texts: { update_now: 'Update', update_later: 'Later' },
    },
  },
});
