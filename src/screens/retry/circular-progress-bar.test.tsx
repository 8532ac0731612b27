import { act, render, screen } from '@testing-library/react';

import { CircularProgressBar } from './circular-progress-bar';

test("the countdown pauses together with the polling while the bank's app is in front", () => {
  jest.useFakeTimers();
  render(<CircularProgressBar duration={30_000} iterations={3} title="Hold On!" description="" />);
  jest.setSystemTime(Date.now() + 600_000);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('89')).not.toBeNull();
  jest.useRealTimers();
});
