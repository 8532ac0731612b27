import { Dimensions } from 'react-native';

/** The app holds one orientation, so the window keeps the size it starts with. */
export const windowSize = Dimensions.get('window');
