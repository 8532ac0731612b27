import { render, screen } from '@testing-library/react';

import { RenderHTML } from './render-html';

const colorOf = (text: string) => getComputedStyle(screen.getByText(text)).color;

test('RenderHTML combines the styles of the app, the HTML and the caller', () => {
  const body = '<p>plain</p><font>green</font><p style="color:red">red</p><b>blue</b><p style="font-family:Arial">other</p>';
  const { container, rerender } = render(<RenderHTML body={body} tagsStyles={{ b: { color: 'blue' } }} />);
  expect(['plain', 'green', 'red', 'blue'].map(colorOf)).toEqual(['rgb(51, 51, 51)', 'rgb(0, 128, 0)', 'rgb(255, 0, 0)', 'rgb(0, 0, 255)']);
  // An entry in `tagsStyles` replaces all styles that the app sets for this tag. <b> then has the library's font weight, not the app's 700.
  expect(getComputedStyle(screen.getByText('blue')).fontWeight).toBe('bold');
  for (const text of ['plain', 'other']) expect(getComputedStyle(screen.getByText(text)).fontFamily).toBe('Orkney, sans-serif');
  rerender(<RenderHTML body="" />);
  expect(container.childElementCount).toBe(0);
});
