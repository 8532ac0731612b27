/** Names this screen to the location service. */
export const SCREEN_NAME = 'SelectAddressScreen';
