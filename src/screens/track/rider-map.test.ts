import page from '../../../assets/maps/tile-map.json';

interface LiveMap {
  open(look: object): void;
  show(scene: object): void;
}

/** Runs the page of the map in this one, which tells the map's library that it draws lines. */
function loadPage(): LiveMap {
  Object.assign(SVGSVGElement.prototype, { createSVGRect: () => undefined });
  Object.assign(window, { ReactNativeWebView: { postMessage: () => undefined } });
  const loaded = new DOMParser().parseFromString(page, 'text/html');
  const scripts = [...loaded.querySelectorAll('script')].map((script) => script.textContent);
  document.body.innerHTML = loaded.body.innerHTML;
  return new Function(`${scripts.join('\n')}\nreturn liveMap;`)() as LiveMap;
}

test('the way of the rider takes the place of the curve from the store, and stays until there is word of another', () => {
  const icon = { url: '', size: [30, 30], anchor: [22, 29] };
  const map = loadPage();
  map.open({ home: [12.97, 77.64], isFixed: false, icons: { home: icon, store: icon, rider: icon }, label: '', tiles: '', attribution: '' });
  const scene = { covered: 0, store: [12.96, 77.63], rider: null, route: null };
  const lines = () => [...document.querySelectorAll('#root path')].map((line) => line.getAttribute('stroke'));

  map.show(scene);
  expect(lines()).toEqual(['black']);
  map.show({ ...scene, route: [[12.96, 77.63], [12.97, 77.64]] });
  expect(lines()).toEqual(['#7182c7']);
  map.show(scene);
  expect(lines()).toEqual(['#7182c7']);
  map.show({ ...scene, route: [] });
  expect(lines()).toEqual([]);
});
