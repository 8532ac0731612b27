import { act, render, screen } from '@testing-library/react';
import { Component, type ReactNode } from 'react';

import { lazyComponent } from './lazy-component';

class Boundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override render() {
    return this.state.hasFailed ? <button onClick={() => this.setState({ hasFailed: false })}>Retry</button> : this.props.children;
  }
}

test('a lazy component renders when its code has loaded, and immediately when it is mounted again', async () => {
  const LazyPage = lazyComponent(async () => () => 'Page');
  const { container } = render(<LazyPage placeholder="Wait" />);
  expect(container.textContent).toBe('Wait');
  await act(async () => undefined);
  expect(container.textContent).toBe('Page');
  expect(render(<LazyPage />).container.textContent).toBe('Page');
});

test('a lazy component that failed to load is loaded again on retry', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const load = jest.fn(async () => () => 'Page').mockRejectedValueOnce(new Error('Offline'));
  const LazyPage = lazyComponent(load);
  const { container } = render(
    <Boundary>
      <LazyPage />
    </Boundary>,
  );
  await act(async () => undefined);
  await act(async () => screen.getByText('Retry').click());
  expect(container.textContent).toBe('Page');
});
