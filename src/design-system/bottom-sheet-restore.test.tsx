import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { useState } from 'react';

import { store } from '@/core/atoms';

import { bottomSheetRestoreReadAtom, clearBottomSheetRestoreAtom, useBottomSheetNavigationRestore } from './bottom-sheet-restore';

const Stack = createNativeStackNavigator();
const Page = () => null;
const pendingRestore = () => store.get(bottomSheetRestoreReadAtom).pendingRestore;

/** Renders a sheet beside the root stack, like the membership sheets of the app. */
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
    goBack: () => act(() => navigation.goBack()),
    /** Closes the sheet as its close button does. */
    close: () => act(() => sheet.handleManualClose()),
  };
}

afterEach(() => act(() => store.set(clearBottomSheetRestoreAtom)));

test('an open sheet closes when its screen is left, and reopens when the customer returns', () => {
  const { sheet, open, leave, goBack } = setUp();
  open('prawns');
  leave();
  expect([sheet.data, pendingRestore()]).toEqual([null, 'products']);
  goBack();
  expect([sheet.data, pendingRestore()]).toEqual(['prawns', null]);
  leave();
  goBack();
  expect(sheet.data).toBe('prawns');
});

test('a sheet that opens another screen stays closed until the customer returns', () => {
  const { sheet, open, leave, goBack } = setUp();
  open('plans');
  act(() => sheet.prepareForNavigation());
  expect(sheet.data).toBeNull();
  leave();
  expect(sheet.data).toBeNull();
  goBack();
  expect(sheet.data).toBe('plans');
});

test('a sheet that the customer closed does not reopen', () => {
  const { sheet, open, leave, goBack, close } = setUp();
  open('prawns');
  close();
  leave();
  goBack();
  expect([sheet.data, pendingRestore()]).toEqual([null, null]);
});

test('if navigation closes two sheets, only one of them reopens, and the other one still works', () => {
  const first = setUp('first');
  const second = setUp('second');
  first.open('1');
  second.open('2');
  first.leave();
  second.leave();
  first.goBack();
  second.goBack();
  expect([first.sheet.data, second.sheet.data]).toEqual([null, '2']);
  first.open('3');
  first.close();
  expect(first.sheet.data).toBeNull();
});
