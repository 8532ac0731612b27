import type { Camera, Photo } from './types';

/** Uses a file input. Mobile browsers open the camera for it, and desktop browsers a file picker. */
export const camera: Camera = {
  capturePhoto: () =>
    new Promise<Photo | undefined>((resolve) => {
      const input = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*', capture: 'environment' });
      input.addEventListener('cancel', () => resolve(undefined));
      input.addEventListener('change', () => {
        const photo = input.files?.[0];
        resolve(photo && { filePath: URL.createObjectURL(photo), fileName: photo.name || `${Date.now()}.jpg` });
      });
      input.click();
    }),
};
