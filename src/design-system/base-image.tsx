export { Image as BaseImage } from 'expo-image';
