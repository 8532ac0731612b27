import { useCallback, useEffect, useRef, useState } from 'react';

import { ServiceabilityCheckEvents } from '@/core/constants';
import type { ServiceablePlace } from '@/core/records/place';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { runMutation } from '@/state/query-client';

import { checkServiceabilityMutation, type ServiceabilityCheck } from './location-api';
import type { MapCenter } from './map-provider-config';

/** A shopper who keeps moving the map gets no answer before the map rests. */
const RESTING_MS = 1000;

/** About a metre: a map that is told to stand somewhere may stand a pixel beside it. */
const SAME_POINT_DEGREES = 1e-5;

interface PointCheck {
  lat: number;
  lng: number;
  placeId?: string;
  event?: ServiceabilityCheck['event'];
  showLoaderDuringFetch?: boolean;
}

interface MapState {
  /** From the first move on until the newest check is answered. */
  checkingLocationServiceability: boolean;
  isNonServiceable: boolean;
  hasReverseGeocodingFailed: boolean;
  /** A served point came without details, so they are asked for when the shopper confirms. */
  isReverseGeocodeDisabled: boolean;
  /** The point last checked. */
  latestLatLng?: MapCenter;
  /** The last served place. */
  reverseGeocodedData?: ServiceablePlace;
  /** The place last checked, when it is not served. */
  nonServiceablePlace?: ServiceablePlace;
}

const INITIAL: MapState = {
  checkingLocationServiceability: false,
  isNonServiceable: false,
  hasReverseGeocodingFailed: false,
  isReverseGeocodeDisabled: false,
};

const toText = (coordinate: number): string => (coordinate ? String(coordinate) : '');

const isSamePoint = (a: MapCenter, b: MapCenter): boolean =>
  Math.abs(a.lat - b.lat) < SAME_POINT_DEGREES && Math.abs(a.lng - b.lng) < SAME_POINT_DEGREES;

interface MapPage {
  placeId?: string;
  screenName?: string;
  /** Nobody need ask about it. */
  knownPoint?: MapCenter;
}

/**
 * What a map with a pin knows of the point under it. Moves and checks are numbered together, and only
 * the answer to the newest counts: an older one speaks of a point that the pin has left.
 */
export function useMapInteractions({ placeId = '', screenName = '', knownPoint }: MapPage) {
  const [state, setState] = useState(INITIAL);
  const newest = useRef<{ number: number; point?: PointCheck }>({ number: 0, point: knownPoint });
  const restingTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(restingTimer.current), []);

  const begin = useCallback((point: PointCheck): number => {
    clearTimeout(restingTimer.current);
    const number = newest.current.number + 1;
    newest.current = { number, point };
    return number;
  }, []);

  const check = useCallback(
    async (number: number, point: PointCheck) => {
      setState((present) => ({ ...present, isNonServiceable: false }));
      const { lat, lng, event = ServiceabilityCheckEvents.MAP_DRAG } = point;
      const request = { lat: toText(lat), lng: toText(lng), event, screenName };
      const run = () => runMutation(checkServiceabilityMutation, request);
      const [, answer] = await to(point.showLoaderDuringFetch ? runWithLoader(run) : run());
      if (number !== newest.current.number) return;

      const isServed = answer?.isServiceableLocation === true;
      const place = answer?.data && { ...answer.data, placeId: point.placeId ?? '' };
      setState((present) => ({
        checkingLocationServiceability: false,
        hasReverseGeocodingFailed: !answer,
        isNonServiceable: Boolean(answer) && !isServed,
        isReverseGeocodeDisabled: present.isReverseGeocodeDisabled || Boolean(answer && !place),
        latestLatLng: answer ? { lat, lng } : present.latestLatLng,
        reverseGeocodedData: isServed && place ? place : present.reverseGeocodedData,
        nonServiceablePlace: isServed ? undefined : place,
      }));
    },
    [screenName],
  );

  const fetchLocationDetails = useCallback((point: PointCheck) => check(begin(point), point), [begin, check]);

  /** Takes a point that the map reports; false when that very point has been asked for. After a failure only the shopper asks again. */
  const onMapDrag = useCallback(
    ({ lat, lng }: MapCenter): boolean => {
      const { point: known } = newest.current;
      if (known && isSamePoint(known, { lat, lng })) return false;
      const point = { lat, lng, placeId };
      const number = begin(point);
      setState((present) => ({ ...present, checkingLocationServiceability: true }));
      restingTimer.current = setTimeout(() => void check(number, point), RESTING_MS);
      return true;
    },
    [begin, check, placeId],
  );

  const resetReverseGeocodedData = useCallback(
    () => setState((present) => ({ ...present, reverseGeocodedData: undefined, isReverseGeocodeDisabled: false })),
    [],
  );

  /** Checks the point under the pin once more. */
  const retryReverseGeocoding = useCallback(() => {
    const { point } = newest.current;
    if (!point) return;
    resetReverseGeocodedData();
    void fetchLocationDetails(point);
  }, [fetchLocationDetails, resetReverseGeocodedData]);

  return { ...state, onMapDrag, fetchLocationDetails, resetReverseGeocodedData, retryReverseGeocoding };
}
