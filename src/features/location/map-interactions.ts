import { useCallback, useEffect, useRef, useState } from 'react';

import { ServiceabilityCheckEvents } from '@/core/constants';
import type { GeocodedLocation } from '@/core/records/location';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { runMutation } from '@/state/query-client';

import { checkServiceabilityMutation, type ServiceabilityCheck } from './location-api';
import type { MapCenter } from './map-provider-config';

/** Delay between the last move of the map and the check of the point under the pin. */
const DEBOUNCE_MS = 1000;

/** Points closer than this, about one metre, count as the same, because a map may stop slightly beside the point to which it is set. */
const SAME_POINT_DEGREES = 1e-5;

interface PointCheck {
  lat: number;
  lng: number;
  placeId?: string;
  event?: ServiceabilityCheck['event'];
  showLoaderDuringFetch?: boolean;
}

interface MapState {
  /** True from a move of the map until the check of its new position has succeeded or failed. */
  checkingLocationServiceability: boolean;
  isNonServiceable: boolean;
  hasReverseGeocodingFailed: boolean;
  /** True once a response has contained no address details. `DeliveryLocationMapScreen` then fetches them on confirmation. */
  isReverseGeocodeDisabled: boolean;
  /** The point of the latest check that didn't fail. */
  latestLatLng?: MapCenter;
  /** The last serviceable place. */
  reverseGeocodedData?: GeocodedLocation;
  /** The place that was checked last, if it isn't serviceable. */
  nonServiceablePlace?: GeocodedLocation;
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

interface MapOptions {
  placeId?: string;
  screenName?: string;
  /** An opening point of the map that needs no check. */
  knownPoint?: MapCenter;
}

/**
 * Checks whether a store delivers to the point under the pin of a map. When the map stops after a move, the new point is checked.
 * Responses to older checks are ignored, because the pin is no longer at their points.
 */
export function useMapInteractions({ placeId = '', screenName = '', knownPoint }: MapOptions) {
  const [state, setState] = useState(INITIAL);
  const latestCheck = useRef<{ number: number; point?: PointCheck }>({ number: 0, point: knownPoint });
  const debounceTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(debounceTimer.current), []);

  const startCheck = useCallback((point: PointCheck): number => {
    clearTimeout(debounceTimer.current);
    const number = latestCheck.current.number + 1;
    latestCheck.current = { number, point };
    return number;
  }, []);

  const check = useCallback(
    async (number: number, point: PointCheck) => {
      setState((previous) => ({ ...previous, isNonServiceable: false }));
      const { lat, lng, event = ServiceabilityCheckEvents.MAP_DRAG } = point;
      const request = { lat: toText(lat), lng: toText(lng), event, screenName };
      const run = () => runMutation(checkServiceabilityMutation, request);
      const [, response] = await to(point.showLoaderDuringFetch ? runWithLoader(run) : run());
      if (number !== latestCheck.current.number) return;

      const isServiceable = response?.isServiceableLocation === true;
      const place = response?.data && { ...response.data, placeId: point.placeId ?? '' };
      setState((previous) => ({
        checkingLocationServiceability: false,
        hasReverseGeocodingFailed: !response,
        isNonServiceable: Boolean(response) && !isServiceable,
        isReverseGeocodeDisabled: previous.isReverseGeocodeDisabled || Boolean(response && !place),
        latestLatLng: response ? { lat, lng } : previous.latestLatLng,
        reverseGeocodedData: isServiceable && place ? place : previous.reverseGeocodedData,
        nonServiceablePlace: isServiceable ? undefined : place,
      }));
    },
    [screenName],
  );

  const fetchLocationDetails = useCallback((point: PointCheck) => check(startCheck(point), point), [startCheck, check]);

  /**
   * Handles a move of the map. Returns false if the map is still at the point of the latest check, which is then not checked
   * again. This also applies if the check has failed: only the customer can retry it.
   */
  const onMapDrag = useCallback(
    ({ lat, lng }: MapCenter): boolean => {
      const { point: known } = latestCheck.current;
      if (known && isSamePoint(known, { lat, lng })) return false;
      const point = { lat, lng, placeId };
      const number = startCheck(point);
      setState((previous) => ({ ...previous, checkingLocationServiceability: true }));
      debounceTimer.current = setTimeout(() => void check(number, point), DEBOUNCE_MS);
      return true;
    },
    [startCheck, check, placeId],
  );

  const resetReverseGeocodedData = useCallback(
    () => setState((previous) => ({ ...previous, reverseGeocodedData: undefined, isReverseGeocodeDisabled: false })),
    [],
  );

  /** Checks the point under the pin again. */
  const retryReverseGeocoding = useCallback(() => {
    const { point } = latestCheck.current;
    if (!point) return;
    resetReverseGeocodedData();
    void fetchLocationDetails(point);
  }, [fetchLocationDetails, resetReverseGeocodedData]);

  return { ...state, onMapDrag, fetchLocationDetails, resetReverseGeocodedData, retryReverseGeocoding };
}
