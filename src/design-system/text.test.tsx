import { render } from '@testing-library/react';

import { Text } from './text';

/** Replaces all text nodes with elements, as browsers do when they translate a page. */
function translate(page: HTMLElement): void {
  const texts = document.createTreeWalker(page, NodeFilter.SHOW_TEXT);
  const found: Node[] = [];
  while (texts.nextNode()) found.push(texts.currentNode);
  for (const text of found) {
    const translation = document.createElement('font');
    translation.textContent = (text.textContent ?? '').toUpperCase();
    text.parentNode?.replaceChild(translation, text);
  }
}

test('React can still update and remove texts after the browser has translated the page', () => {
  const page = (count: number, saved?: string) => (
    <>
      <Text>
        {count} items{saved && ' on offer'}
      </Text>
      <Text>
        Total {count * 10}
        {saved && <Text> less {saved}</Text>} today
      </Text>
      <Text>
        {saved && (
          <>
            , saved <Text>{saved}</Text>!
          </>
        )}
      </Text>
    </>
  );
  const { container, rerender } = render(page(2, 'INR5'));
  expect(container.textContent).toBe('2 items on offerTotal 20 less INR5 today, saved INR5!');
  translate(container);
  rerender(page(3));
  expect(container.textContent).toBe('3 itemsTotal 30 today');
  rerender(page(3, 'INR7'));
  expect(container.textContent).toBe('3 items on offerTotal 30 less INR7 today, saved INR7!');
});
