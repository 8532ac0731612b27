import page from '../../../assets/maps/tile-map.json';

interface LiveMap {
  open(look: object): void;
  show(scene: object): void;
}

/** Runs the map page inside the test document. jsdom has no `createSVGRect`, which Leaflet looks for before it renders lines as SVG. */
function loadPage(): LiveMap {
  Object.assign(SVGSVGElement.prototype, { createSVGRect: () => undefined });
  Object.assign(window, { ReactNativeWebView: { postMessage: () => undefined } });
  const loaded = new DOMParser().parseFromString(page, 'text/html');
  const scripts = [...loaded.querySelectorAll('script')].map((script) => script.textContent);
  document.body.innerHTML = loaded.body.innerHTML;
  return new Function(`${scripts.join('\n')}\nreturn liveMap;`)() as LiveMap;
}

const icon = { url: '', size: [30, 30], anchor: [22, 29] };
const HOME = [12.97, 77.64];
const scene = { covered: 0, store: [12.96, 77.63], rider: null, route: null };

function openMap(): LiveMap {
  const map = loadPage();
  map.open({ home: HOME, isFixed: false, icons: { home: icon, store: icon, rider: icon }, label: '', tiles: '', attribution: '' });
  return map;
}
const lines = () => [...document.querySelectorAll('#root path')].map((line) => line.getAttribute('stroke'));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(Element.prototype, 'clientWidth', 'get').mockReturnValue(390);
  jest.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(340);
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a route that arrives after the first map data replaces the curve from the store, and stays until the next route', () => {
  const map = openMap();
  map.show(scene);
  jest.advanceTimersByTime(500);
  expect(lines()).toEqual(['black']);
  map.show({ ...scene, route: [scene.store, HOME] });
  expect(lines()).toEqual(['#7182c7']);
  map.show(scene);
  expect(lines()).toEqual(['#7182c7']);
  map.show({ ...scene, route: [] });
  expect(lines()).toEqual([]);
});

test('the map for a quick-commerce order shows the home, the store and the rider, and removes the store when the rider has left it', () => {
  const map = openMap();
  const pins = () => [...document.querySelectorAll('#root .leaflet-marker-icon')].length;
  map.show({ ...scene, rider: { point: [12.965, 77.635], bearing: 45 } });
  expect(pins()).toBe(0);
  jest.advanceTimersByTime(500);
  expect(pins()).toBe(3);
  map.show({ ...scene, store: null, rider: { point: [12.966, 77.636], bearing: 90 } });
  jest.advanceTimersByTime(500);
  expect([pins(), lines()]).toEqual([2, []]);
  expect(document.querySelector<HTMLElement>('#root [style*="rotate(90deg)"]')).not.toBeNull();
});
