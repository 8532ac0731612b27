import './index.web';

test.each([
  ['more than twice, the plus counts on', ['add', 'plus', 'plus', 'plus'], ['add', 'plus', 'plus']],
  ['where the minus comes, it takes nothing out again', ['add', 'minus', 'minus', 'minus'], ['add']],
  ['once too often to take all out, nothing comes back', ['minus', 'minus', 'add', 'add'], ['minus', 'minus']],
])('rapid taps do not trigger a button that has just replaced the tapped one: %s', (_, controls, counted) => {
  const heard: string[] = [];
  document.body.onclick = ({ target }) => heard.push((target as HTMLElement).id);
  controls.forEach((id, index) => {
    if (id !== controls[index - 1])
      document.body.innerHTML = `<button id="${id}" ${id === 'plus' ? 'data-allow-repeated-press' : ''}></button>`;
    document.getElementById(id)?.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: index + 1 }));
  });
  expect(heard).toEqual(counted);
});
