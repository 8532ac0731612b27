/** Identifies this screen in requests to the location service. */
export const SCREEN_NAME = 'SelectAddressScreen';
