import { act, render } from '@testing-library/react';
import { useEffect, useImperativeHandle } from 'react';

import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import type { MapProviderConfig } from '@/core/records/onboarding';
import { DEFAULT_ATTRIBUTION, DEFAULT_TILE_LAYER } from '@/features/location/map-provider-config';
import type { PageMessage, HtmlWebViewProps } from '@/platform/html-web-view/types';
import { appDataWriteAtom } from '@/state/app-init';
import { mapProviderWriteAtom } from '@/state/map-provider';

import { KlvMap } from './leaflet-provider';
import { MapProviderFactory } from './map-provider-factory';

/** The mocked web page: its HTML, the calls that it has received, and `emit` to send a message from it. */
const mockPage = {
  html: '',
  calls: [] as unknown[][],
  emit: (_message: PageMessage): void => undefined,
};
function MockHtmlWebView({ ref, html, onMessage }: HtmlWebViewProps) {
  useImperativeHandle(ref, () => ({ call: (name, ...values) => void mockPage.calls.push([name, ...values]) }));
  useEffect(() => void Object.assign(mockPage, { html, emit: onMessage }));
  return <p>page</p>;
}
jest.mock('@/platform/html-web-view', () => ({ HtmlWebView: (props: HtmlWebViewProps) => <MockHtmlWebView {...props} /> }));
jest.mock('@/core/api', () => ({ Api: { getExternal: jest.fn(async () => ({})), post: jest.fn(async () => ({})) } }));

const tiles = { tile_api_url: 'https://tiles/{z}/{x}/{y}', attribution: 'credit' };
const osm: MapProviderConfig = { provider: 'osm', tile_config: tiles };
const ola: MapProviderConfig = { provider: 'ola', zoom: 14, ola_map_config: { api_key: 'key', style_url: 'style' } };
const home = { lat: 12.97, lng: 77.64 };
const far = { lat: 13, lng: 78 };

const emit = (message: PageMessage) => act(() => mockPage.emit(message));
const movedTo = (point: object) => emit({ event: 'onMoveEnd', payload: { mapCenterPosition: point } });
const posted = () => mockPage.calls.filter(([name]) => name === 'window.postMessage').map(([, message]) => message);
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

function show(config: MapProviderConfig | null) {
  mockPage.calls = [];
  store.set(mapProviderWriteAtom, config);
  const onMapDrag = jest.fn();
  const view = render(<MapProviderFactory center={home} onMapDrag={onMapDrag} />);
  return { onMapDrag, view, goTo: (center: typeof home) => view.rerender(<MapProviderFactory center={center} onMapDrag={onMapDrag} />) };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the tile map receives all options once it is ready, and later only changed options', async () => {
  const { goTo } = show(osm);
  expect(posted()).toEqual([]);
  emit({ msg: 'MAP_READY' });
  const [mapLayers, zoom] = [[{ url: tiles.tile_api_url, attribution: 'credit' }], 17];
  expect(posted()).toEqual([{ mapLayers, mapCenterPosition: home, zoom }, { mapLayers }, {}, {}, { mapCenterPosition: home }, { zoom }]);
  await pass(1000);
  expect(mockPage.calls).toContainEqual(['map.setMinZoom', 10]);
  mockPage.calls = [];
  goTo(far);
  expect(posted()).toEqual([{ mapCenterPosition: far }]);
});

test('the map reports no moves while it loads, then reports its current centre', async () => {
  const { onMapDrag } = show(osm);
  emit({ msg: 'MAP_READY' });
  movedTo(home);
  movedTo(far);
  await pass(999);
  expect(onMapDrag).not.toHaveBeenCalled();
  await pass(1);
  movedTo(home);
  emit({ event: 'onZoom' });
  expect(onMapDrag.mock.calls).toEqual([[far], [home]]);
});

test('when the device restarts the map page, the map returns to its last position', async () => {
  const { goTo } = show(osm);
  emit({ msg: 'MAP_READY' });
  await pass(1000);
  movedTo(far);
  emit({ msg: 'MAP_READY' });
  expect(posted().at(-1)).toEqual({ mapCenterPosition: far });
  goTo({ ...home });
  emit({ msg: 'MAP_READY' });
  expect(posted().at(-1)).toMatchObject({ mapCenterPosition: home });
});

test('the Ola map page receives its configuration once it is ready, and reports drags', async () => {
  const { onMapDrag } = show(ola);
  expect(mockPage.html).toContain('integrity="');
  emit({ event: 'MAP_READY' });
  expect(posted()).toEqual([
    { type: 'INIT', config: { apiKey: 'key', styleUrl: 'style', center: home, zoom: 14 } },
    { type: 'SET_CENTER', center: home },
    { type: 'SET_ZOOM', zoom: 14 },
  ]);
  await pass(1000);
  emit({ event: 'ON_DRAG_END', payload: { center: far } });
  emit({ event: 'ON_DRAG_END' });
  expect(onMapDrag.mock.calls).toEqual([[home], [far], [{ lat: 0, lng: 0 }]]);
});

test.each<[string, MapProviderConfig | null]>([
  ['without a configuration', null],
  ['without tiles', { provider: 'osm' }],
  ['without an API key', { provider: 'ola', ola_map_config: { style_url: 'style' } }],
  ['for an unknown provider', { provider: 'other', tile_config: tiles }],
])('no map is rendered %s, until a valid configuration arrives', (_, config) => {
  const { view } = show(config);
  expect(view.container.textContent).toBe('');
  act(() => store.set(mapProviderWriteAtom, osm));
  expect(view.container.textContent).toBe('page');
});

test.each([
  ['the configured tiles', { url: 'https://shop/{z}', options: { attribution: 'shop' } }, { url: 'https://shop/{z}', attribution: 'shop' }],
  ['the default tiles', undefined, { url: DEFAULT_TILE_LAYER, attribution: DEFAULT_ATTRIBUTION }],
])('KlvMap renders %s, even without an onboarding configuration', (_, klv_map_tile_layer_options, layer) => {
  mockPage.calls = [];
  store.set(mapProviderWriteAtom, null);
  store.set(appDataWriteAtom, { data: { feature_address_geolocation: { klv_map_tile_layer_options } }, merge: false });
  render(<KlvMap center={home} onMapDrag={jest.fn()} />);
  emit({ msg: 'MAP_READY' });
  expect(posted()[0]).toEqual({ mapLayers: [layer], mapCenterPosition: home, zoom: 17 });
});

test('the fallback map replaces the tile map if the health check of the tile server fails', async () => {
  jest.mocked(Api.getExternal).mockRejectedValue(new Error('down'));
  show({ ...osm, ola_map_config: ola.ola_map_config, fallback: { provider: 'ola' } });
  expect(mockPage.html).toContain('map-container');
  await pass(0);
  expect(mockPage.html).toContain('OlaMaps');
});
