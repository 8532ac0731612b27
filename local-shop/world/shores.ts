import type { Point } from './geometry';

/**
 * The corners of a sea area, as [lat, lng]. One side roughly follows the coast, the other sides only close the area.
 */
type Shape = [number, number][];

const seas: Shape[] = [
  // Mumbai: south along the west coast, north along the harbour, and south along its opposite shore.
  [
    [19.6, 72], [19.6, 72.74], [19.33, 72.79], [19.2, 72.806], [19.14, 72.816], [19.11, 72.8235], [19.08, 72.822], [19.06, 72.8195],
    [19.043, 72.819], [19.04, 72.833], [19.025, 72.8355], [19.016, 72.82], [19.0, 72.8125], [18.975, 72.805], [18.945, 72.795],
    [18.953, 72.812], [18.942, 72.8225], [18.925, 72.821], [18.9, 72.806], [18.893, 72.813], [18.915, 72.8345], [18.95, 72.848],
    [18.99, 72.862], [19.005, 72.89], [19.0, 72.918], [19.045, 72.945], [19.1, 72.962], [19.1, 72.974], [19.04, 72.985],
    [18.97, 72.965], [18.91, 72.928], [18.83, 72.918], [18.5, 72.9], [18.5, 72],
  ],
  // Chennai: the coast runs from north to south, the sea lies east.
  [
    [13.6, 80.37], [13.25, 80.335], [13.1, 80.298], [13.05, 80.2845], [13.03, 80.2795], [13.0, 80.2735], [12.98, 80.268],
    [12.9, 80.252], [12.75, 80.24], [12.62, 80.199], [12.3, 80.06], [12.3, 82.5], [13.6, 82.5],
  ],
  // Abu Dhabi, Dubai, Sharjah: the Gulf lies north-west.
  [
    [24.1, 53.6], [24.4, 54.2], [24.478, 54.318], [24.505, 54.355], [24.525, 54.395], [24.53, 54.44], [24.7, 54.66], [24.87, 54.87],
    [25.0, 55.03], [25.083, 55.1255], [25.12, 55.172], [25.16, 55.202], [25.205, 55.236], [25.24, 55.266], [25.27, 55.286],
    [25.293, 55.312], [25.312, 55.345], [25.332, 55.362], [25.37, 55.384], [25.42, 55.43], [25.8, 55.92], [26.4, 56.3], [26.4, 53.6],
  ],
  // Muscat: the sea lies north.
  [
    [24.6, 56.9], [23.95, 57.2], [23.75, 57.75], [23.69, 58.1], [23.648, 58.25], [23.62, 58.33], [23.613, 58.4], [23.617, 58.45],
    [23.624, 58.49], [23.636, 58.52], [23.629, 58.57], [23.615, 58.61], [23.57, 58.67], [23.3, 58.95], [22.6, 59.8], [24.6, 59.8],
  ],
];

/** A lake or a park, with its radius in metres. */
export type MapArea = { name: string; lat: number; lng: number; radius: number };

export const lakes: MapArea[] = [
  { name: 'Hebbal Lake', lat: 13.0465, lng: 77.586, radius: 420 },
  { name: 'Ulsoor Lake', lat: 12.983, lng: 77.6198, radius: 440 },
  { name: 'Madiwala Lake', lat: 12.9057, lng: 77.6165, radius: 500 },
  { name: 'Bellandur Lake', lat: 12.9362, lng: 77.6605, radius: 820 },
  { name: 'Powai Lake', lat: 19.127, lng: 72.8985, radius: 700 },
  { name: 'Velachery Lake', lat: 12.988, lng: 80.2122, radius: 260 },
  { name: 'Porur Lake', lat: 13.032, lng: 80.148, radius: 480 },
  { name: 'Hussain Sagar', lat: 17.4239, lng: 78.4738, radius: 1250 },
  { name: 'Durgam Cheruvu', lat: 17.43, lng: 78.389, radius: 420 },
  { name: 'Ras Al Khor', lat: 25.195, lng: 55.343, radius: 900 },
  { name: 'Khalid Lagoon', lat: 25.334, lng: 55.379, radius: 420 },
];

export const parks: MapArea[] = [
  { name: 'Cubbon Park', lat: 12.9763, lng: 77.5929, radius: 620 },
  { name: 'Lalbagh', lat: 12.9507, lng: 77.5848, radius: 560 },
  { name: 'Sanjay Gandhi National Park', lat: 19.2147, lng: 72.9106, radius: 3400 },
  { name: 'Shivaji Park', lat: 19.0268, lng: 72.838, radius: 190 },
  { name: 'Guindy National Park', lat: 13.0036, lng: 80.2293, radius: 900 },
  { name: 'KBR National Park', lat: 17.4215, lng: 78.4195, radius: 780 },
  { name: 'Zabeel Park', lat: 25.2345, lng: 55.2985, radius: 420 },
  { name: 'Mushrif Park', lat: 25.2135, lng: 55.4535, radius: 1500 },
  { name: 'Qurum Natural Park', lat: 23.6158, lng: 58.4705, radius: 420 },
];

export const seaShapes = seas.map((shape) => shape.map(([lat, lng]): Point => ({ lat, lng })));

/** Returns whether a point is in the sea. From a point inside an area, a line to the east crosses its outline an odd number of times. */
export function isInSea({ lat, lng }: Point): boolean {
  return seaShapes.some((shape) => {
    let inside = false;
    for (const [index, a] of shape.entries()) {
      const b = shape[(index + 1) % shape.length] ?? a;
      if (a.lat > lat !== b.lat > lat && lng < a.lng + ((lat - a.lat) / (b.lat - a.lat)) * (b.lng - a.lng)) inside = !inside;
    }
    return inside;
  });
}
