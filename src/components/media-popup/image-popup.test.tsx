import { act, fireEvent, render, screen } from '@testing-library/react';

import { PhoneWindow } from '#test/phone-window';
import { Image } from '@/design-system/image';

import { ImagePopup } from './image-popup';

test('the image popup can be closed if its image is still loading after three seconds', () => {
  jest.useFakeTimers();
  jest.spyOn(Image, 'getSize').mockImplementation(() => undefined as never);
  const close = jest.fn();
  render(<ImagePopup isOpen uri="a.png" onClose={close} />, { wrapper: PhoneWindow });
  act(() => jest.advanceTimersByTime(3000));
  expect(screen.queryByTestId('imagePopup-loading')).not.toBeNull();
  fireEvent.click(screen.getByTestId('imagePopup-closeButton'));
  expect(close).toHaveBeenCalled();
  jest.useRealTimers();
});
