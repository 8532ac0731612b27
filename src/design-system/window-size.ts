import { Dimensions } from 'react-native';

/**
 * Size of the window when the app started. The window gets smaller in split screen, so use useWindowDimensions()
 * for everything that has to fit.
 */
export const windowSize = Dimensions.get('window');
