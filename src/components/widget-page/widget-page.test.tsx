import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { appDataWriteAtom } from '@/state/app-init';

import { WidgetPage } from './widget-page';

jest.mock('./product-widget', () => ({
  ProductWidget: ({ widget }: { widget: { title?: string } }) => {
    if (widget.title === 'Broken') throw new Error('no list');
    return widget.title;
  },
}));

it('leaves out what it does not know, what is not for now, and what cannot be drawn', async () => {
  const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const product = (title: string, more: object = {}) => ({ unit: 'product', type: 'slider', title, id: title, ...more });
  const home = [
    product('First'),
    { unit: 'hologram', title: 'Unknown', id: 'Unknown' },
    product('Broken'),
    product('Over', { end_time: '2020-01-01 00:00:00' }),
    product('Elsewhere', { localities: ['Atlantis'] }),
    product('Last'),
  ];
  store.set(appDataWriteAtom, { data: { country: 'IN', widget_config: { home } }, merge: false });
  await openScreen(() => <WidgetPage page="home" />, 'Terms');
  expect(screen.getByTestId('page-home').textContent).toBe('FirstLast');
  silent.mockRestore();
});
