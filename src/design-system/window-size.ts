import { Dimensions } from 'react-native';

/** As the app started. Beside another app the window gets smaller: what must stay in it asks for its size when it is drawn. */
export const windowSize = Dimensions.get('window');
