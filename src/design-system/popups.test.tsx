import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useRef } from 'react';
import { Platform } from 'react-native';

import { PhoneWindow } from '#test/phone-window';

import { useBottomSheetBack } from './bottom-sheet-back';
import { ConfirmationPopup } from './confirmation-popup';
import { FocusTrap } from './focus-trap';
import { InfoPopup } from './info-popup';
import { useLoader } from './loader';
import { Modal, untilModalsAreClosed } from './modal';
import { OverModalContext, PopupLayers } from './popup-layers';

// Finds the dialog by `aria-modal`, because its role is only set after the opening animation, which jsdom doesn't run.
const dialog = () => document.querySelector('[aria-modal]');

const now = jest.spyOn(performance, 'now').mockReturnValue(1000);

/** Taps the backdrop some time after the popup has opened. */
function tapBackdrop(milliseconds = 1000) {
  now.mockReturnValue(performance.now() + milliseconds);
  fireEvent.click(screen.getByTestId('closeBackdrop'));
}

test('a double tap that opens a popup does not close it again', () => {
  const closePopup = jest.fn();
  render(<InfoPopup visible closePopup={closePopup} />, { wrapper: PhoneWindow });
  tapBackdrop(150);
  expect(closePopup).not.toHaveBeenCalled();
  tapBackdrop();
  expect(closePopup).toHaveBeenCalledWith(true);
});

test('an info popup reports how it was closed, and ignores an object as its body', () => {
  const closePopup = jest.fn();
  const { rerender } = render(<InfoPopup visible title="Note" body={42} closePopup={closePopup} />, { wrapper: PhoneWindow });
  expect(screen.getByText('42')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: 'Ok' }));
  tapBackdrop();
  expect(closePopup.mock.calls).toEqual([[false], [true]]);

  rerender(<InfoPopup visible title="Note" body={{ text: 42 }} closePopup={closePopup} />);
  expect(dialog()?.textContent).toBe('NoteOk');
  rerender(<InfoPopup title="Note" body="Text" closePopup={closePopup} />);
  expect(screen.queryByText('Text')).toBeNull();
});

test('a confirmation popup closes before it reports Cancel, and stays open after OK', () => {
  const calls: string[] = [];
  const record = (name: string) => (value?: unknown) => calls.push(value === true ? `${name} backdrop` : name);
  render(
    <ConfirmationPopup visible message="Remove it?" onClose={record('close')} onCancelPress={record('cancel')} onOkPress={record('ok')} />,
    {
      wrapper: PhoneWindow,
    },
  );
  fireEvent.click(screen.getByTestId('okButton'));
  fireEvent.click(screen.getByTestId('cancelButton'));
  tapBackdrop();
  expect(calls).toEqual(['ok', 'close', 'cancel', 'close backdrop']);
  expect(screen.getByText('Remove it?')).toBeTruthy();
});

test('the shared loader covers an open popup until the first hideLoader() call', () => {
  const { showLoader, hideLoader } = useLoader();
  render(<InfoPopup visible closePopup={jest.fn()} />, { wrapper: PhoneWindow });
  expect(screen.queryByRole('progressbar')).toBeNull();
  act(() => {
    showLoader();
    showLoader();
  });
  expect(dialog()?.contains(screen.getByRole('progressbar'))).toBe(true);
  act(hideLoader);
  expect(screen.queryByRole('progressbar')).toBeNull();
});

test('on iOS, a popup over a modal is rendered inside that modal, and stays open when the modal closes', () => {
  const system = jest.replaceProperty(Platform, 'OS', 'ios');
  const closePopup = jest.fn();
  const app = (isModalOpen: boolean, hasFailed: boolean) => (
    <>
      <PopupLayers />
      <OverModalContext value>
        <InfoPopup visible={hasFailed} body="No connection" closePopup={closePopup} />
      </OverModalContext>
      {isModalOpen && (
        <Modal visible>
          <InfoPopup visible body="Turn on the location service" closePopup={jest.fn()} />
        </Modal>
      )}
    </>
  );
  const { rerender } = render(app(true, false), { wrapper: PhoneWindow });
  rerender(app(true, true));
  expect(document.querySelectorAll('[aria-modal]')).toHaveLength(1);
  expect(dialog()?.textContent).toMatch(/location service.*No connection/);

  rerender(app(false, true));
  expect(dialog()).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Ok' }));
  expect(closePopup).toHaveBeenCalledWith(false);
  rerender(app(false, false));
  expect(screen.queryByText('No connection')).toBeNull();
  system.restore();
});

test('only a popup over all screens stays visible while another screen is open', () => {
  const Stack = createNativeStackNavigator();
  const navigation = createNavigationContainerRef<{ Account: undefined; Offer: undefined }>();
  const Account = () => (
    <>
      <Modal visible animationType="none">
        Log out?
      </Modal>
      <OverModalContext value>
        <Modal visible animationType="none">
          Update now
        </Modal>
      </OverModalContext>
    </>
  );
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="Account" component={Account} />
        <Stack.Screen name="Offer">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper: PhoneWindow },
  );
  const shown = () => [...document.querySelectorAll('[aria-modal]')].map((each) => each.textContent);
  expect(shown()).toEqual(['Log out?', 'Update now']);
  act(() => navigation.navigate('Offer'));
  expect(shown()).toEqual(['Update now']);
  act(() => navigation.goBack());
  expect(shown()).toEqual(['Log out?', 'Update now']);
});

test('Escape closes the top popup first, even if a sheet below it has opened later', () => {
  const closed: string[] = [];
  function Sheet() {
    useBottomSheetBack(useRef({ close: () => closed.push('sheet') }), true);
    return null;
  }
  const popup = <InfoPopup key="popup" visible closePopup={() => closed.push('popup')} />;
  const press = () => fireEvent.keyDown(document.body, { key: 'Escape' });
  const { rerender } = render([popup], { wrapper: PhoneWindow });
  rerender([popup, <Sheet key="sheet" />]);
  press();
  rerender([<Sheet key="sheet" />]);
  press();
  expect(closed).toEqual(['popup', 'sheet']);
});

test('on iOS, system screens wait until a popup has closed', async () => {
  jest.useFakeTimers();
  const system = jest.replaceProperty(Platform, 'OS', 'ios');
  const open = jest.fn();
  render(<InfoPopup visible closePopup={jest.fn()} />, { wrapper: PhoneWindow }).unmount();
  void untilModalsAreClosed().then(open);
  await jest.advanceTimersByTimeAsync(400);
  expect(open).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(400);
  expect(open).toHaveBeenCalled();
  system.restore();
  jest.useRealTimers();
});

test('the Tab key keeps the focus inside a dialog', () => {
  render(
    <>
      <button>Page</button>
      <div role="dialog" aria-modal>
        <FocusTrap />
        <button>First</button>
        <button>Last</button>
        <button disabled>Sold out</button>
      </div>
    </>,
  );
  const press = (shiftKey: boolean) => fireEvent.keyDown(document.activeElement ?? document.body, { key: 'Tab', shiftKey });
  const focused = () => document.activeElement?.textContent;
  // jsdom doesn't move the focus itself, so only check that the event is not cancelled.
  expect(press(false)).toBe(true);
  press(true);
  expect(focused()).toBe('Last');
  press(false);
  expect(focused()).toBe('First');
});
