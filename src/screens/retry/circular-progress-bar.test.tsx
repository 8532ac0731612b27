import { act, render, screen } from '@testing-library/react';

import { CircularProgressBar } from './circular-progress-bar';

test("the countdown doesn't include the time that the customer spends in the bank's app", () => {
  jest.useFakeTimers();
  render(<CircularProgressBar duration={30_000} iterations={3} title="Hold On!" description="" />);
  jest.setSystemTime(Date.now() + 600_000);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.queryByText('89')).not.toBeNull();
  jest.useRealTimers();
});
