import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { useState } from 'react';

import { store } from '@/core/atoms';

import { bottomSheetRestoreReadAtom, clearBottomSheetRestoreAtom, useBottomSheetNavigationRestore } from './bottom-sheet-restore';

const Stack = createNativeStackNavigator();
const Page = () => null;
const restore = () => store.get(bottomSheetRestoreReadAtom).pendingRestore;

/** A sheet beside the root stack, as the app has them. */
function setUp(type = 'products') {
  const navigation = createNavigationContainerRef<{ A: undefined; B: undefined }>();
  const sheet = { data: null as string | null, open: (_data: string) => {}, ...({} as ReturnType<typeof useBottomSheetNavigationRestore>) };
  function Sheet() {
    const [data, setData] = useState<string | null>(null);
    const functions = useBottomSheetNavigationRestore<string>({
      type,
      isOpen: data !== null,
      data: data ?? undefined,
      closeBottomSheet: () => setData(null),
      openBottomSheet: setData,
    });
    Object.assign(sheet, functions, { data, open: setData });
    return null;
  }
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="A" component={Page} />
        <Stack.Screen name="B" component={Page} />
      </Stack.Navigator>
      <Sheet />
    </NavigationContainer>,
  );
  return {
    sheet,
    open: (data: string) => act(() => sheet.open(data)),
    leave: () => act(() => navigation.navigate('B')),
    comeBack: () => act(() => navigation.goBack()),
    /** A sheet tells of the shopper's own closing alone, not when it goes with its screen. */
    close: () => act(() => sheet.handleManualClose()),
  };
}

afterEach(() => act(() => store.set(clearBottomSheetRestoreAtom)));

test('an open sheet closes with its screen and comes back with it', () => {
  const { sheet, open, leave, comeBack } = setUp();
  open('prawns');
  leave();
  expect([sheet.data, restore()]).toEqual([null, 'products']);
  comeBack();
  expect([sheet.data, restore()]).toEqual(['prawns', null]);
  leave();
  comeBack();
  expect(sheet.data).toBe('prawns');
});

test('a sheet that leads elsewhere itself stays closed until its screen is back', () => {
  const { sheet, open, leave, comeBack } = setUp();
  open('plans');
  act(() => sheet.prepareForNavigation());
  expect(sheet.data).toBeNull();
  leave();
  expect(sheet.data).toBeNull();
  comeBack();
  expect(sheet.data).toBe('plans');
});

test('a sheet that the customer closed does not come back', () => {
  const { sheet, open, leave, comeBack, close } = setUp();
  open('prawns');
  close();
  leave();
  comeBack();
  expect([sheet.data, restore()]).toEqual([null, null]);
});

test('only the sheet that was open last comes back; the other still closes at the first press', () => {
  const first = setUp('first');
  const second = setUp('second');
  first.open('1');
  second.open('2');
  first.leave();
  second.leave();
  first.comeBack();
  second.comeBack();
  expect([first.sheet.data, second.sheet.data]).toEqual([null, '2']);
  first.open('3');
  first.close();
  expect(first.sheet.data).toBeNull();
});
