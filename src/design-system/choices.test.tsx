/*
 * Tests the selection in `Tabs` and `DropDown`. Both take a starting selection from a prop and
 * then keep the customer's choice themselves, so the tests tap an entry and check what is shown
 * and reported.
 */
import { fireEvent, render, screen } from '@testing-library/react';

import { DropDown } from './drop-down';
import { Tabs } from './tabs';
import { Text } from './text';

/**
 * The ids are the array indexes, so Fish is 0 and Meat is 1.
 */
const tabs = ['Fish', 'Meat'].map((name, id) => ({ id, name, component: <Text>{`All ${name}`}</Text> }));

test('a tapped tab stays selected when the parent re-renders', () => {
  const onTabChange = jest.fn();
  const { rerender } = render(<Tabs tabs={tabs} activeTab={1} onTabChange={onTabChange} />);
  expect(screen.getByText('All Meat')).toBeTruthy();
  fireEvent.click(screen.getByTestId('tab-Fish'));
  expect(onTabChange).toHaveBeenCalledWith(0);
  // Passes the old `activeTab` again, which must not undo the tap.
  rerender(<Tabs tabs={tabs} activeTab={1} onTabChange={onTabChange} />);
  expect(screen.getByText('All Fish')).toBeTruthy();
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Fish');
});

test('the first tab is selected by default, and an unknown active tab shows no content', () => {
  const { unmount } = render(<Tabs tabs={tabs} />);
  expect(screen.getByText('All Fish')).toBeTruthy();
  // A fresh mount is needed, because a re-render would keep the selection of the first one.
  unmount();
  render(<Tabs tabs={tabs} activeTab={7} />);
  expect(screen.queryByText(/^All/)).toBeNull();
});

test('a drop-down selects the tapped item and reports it', () => {
  const onItemPress = jest.fn();
  const data = [{ id: 'a', name: 'Fish', extra: 1 }];
  const { rerender } = render(<DropDown data={data} selectedItemId="none" onItemPress={onItemPress} />);
  const item = screen.getByTestId('dropDownItem-Fish');
  expect(item.getAttribute('aria-checked')).not.toBe('true');
  fireEvent.click(item);
  // Proves a single call with the item as its only argument.
  expect(onItemPress.mock.calls).toEqual([[data[0]]]);
  expect(item.getAttribute('aria-checked')).toBe('true');
  rerender(<DropDown data={[]} />);
  expect(screen.queryByText('Categories')).toBeNull();
});
