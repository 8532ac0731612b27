import { Image } from 'react-native';

type OnSize = (width: number, height: number) => void;
type OnFailure = (error: unknown) => void;

const ignore = () => undefined;

export function getSize(uri: string, onSize: OnSize, onFailure: OnFailure = ignore): void {
  void Image.getSize(uri, onSize, onFailure);
}

export function getSizeWithHeaders(uri: string, headers: Record<string, string>, onSize: OnSize, onFailure: OnFailure = ignore): void {
  // Browsers can't send headers with an image request.
  if (!Image.getSizeWithHeaders) return getSize(uri, onSize, onFailure);
  void Image.getSizeWithHeaders(uri, headers, onSize, onFailure);
}
