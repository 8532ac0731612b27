import { Image } from 'react-native';

type OnSize = (width: number, height: number) => void;
type OnFailure = (error: unknown) => void;

const ignore = () => undefined;

/** Asks the size of the picture at an address. */
export function getSize(uri: string, onSize: OnSize, onFailure: OnFailure = ignore): void {
  // The callbacks report; a promise beside them would report a failure twice.
  void Image.getSize(uri, onSize, onFailure);
}

export function getSizeWithHeaders(uri: string, headers: Record<string, string>, onSize: OnSize, onFailure: OnFailure = ignore): void {
  // A browser's picture loader sends no headers.
  if (!Image.getSizeWithHeaders) return getSize(uri, onSize, onFailure);
  void Image.getSizeWithHeaders(uri, headers, onSize, onFailure);
}
