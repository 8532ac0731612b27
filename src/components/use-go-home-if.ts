import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

/**
 * Opens the home screen if a screen has nothing to show. If the customer has opened another screen above this one, for example a
 * product, waits until they return. Otherwise, the other screen would close, too.
 */
export function useGoHomeIf(isEmpty: boolean): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      if (isEmpty) navigation.navigate('HomeTab', { screen: 'Home' });
    }, [isEmpty, navigation]),
  );
}
