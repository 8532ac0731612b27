import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { getDefaultStore } from 'jotai';
import { useState } from 'react';

import { statusBarColorReadAtom, useSetStatusBarColor, useStatusBarColorOnFocus } from './status-bar-color';

const color = () => getDefaultStore().get(statusBarColorReadAtom);

test('the status bar has the colour of a screen only while that screen is focused', () => {
  const Stack = createNativeStackNavigator();
  const navigation = createNavigationContainerRef<{ Green: undefined; Plain: undefined; Red: undefined }>();
  let setGreen: (color: string) => void = () => undefined;
  const Green = () => {
    const [green, setColor] = useState('');
    setGreen = setColor;
    useStatusBarColorOnFocus(green);
    return null;
  };
  const Red = () => {
    useStatusBarColorOnFocus('red');
    return null;
  };
  const Plain = () => null;
  const { unmount } = render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Green" component={Green} />
        <Stack.Screen name="Plain" component={Plain} />
        <Stack.Screen name="Red" component={Red} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  expect(color()).toBe('#3C8031');
  act(() => navigation.navigate('Plain'));
  expect(color()).toBe('#FFFFFF');
  act(() => navigation.goBack());
  expect(color()).toBe('#3C8031');
  act(() => navigation.navigate('Red'));
  act(() => setGreen('lime'));
  expect(color()).toBe('red');
  unmount();
  expect(color()).toBe('#FFFFFF');

  const { setCustomStatusBarColor } = useSetStatusBarColor();
  setCustomStatusBarColor('red');
  setCustomStatusBarColor('');
  expect(color()).toBe('#FFFFFF');
});
