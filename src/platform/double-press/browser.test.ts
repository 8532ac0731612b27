import './index.web';

test.each([
  ['the plus button ignores the second tap, but not the third', ['add', 'plus', 'plus', 'plus'], ['add', 'plus', 'plus']],
  ['the minus button does not remove the product that was just added', ['add', 'minus', 'minus', 'minus'], ['add']],
  ['the add button does not add the removed product again', ['minus', 'minus', 'add', 'add'], ['minus', 'minus']],
])('rapid taps do not trigger a button that has just replaced the tapped one: %s', (_, controls, counted) => {
  const clicked: string[] = [];
  document.body.onclick = ({ target }) => clicked.push((target as HTMLElement).id);
  controls.forEach((id, index) => {
    if (id !== controls[index - 1])
      document.body.innerHTML = `<button id="${id}" ${id === 'plus' ? 'data-allow-repeated-press' : ''}></button>`;
    document.getElementById(id)?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: index + 1 }));
  });
  expect(clicked).toEqual(counted);
});
