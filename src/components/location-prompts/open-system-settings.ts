import { Linking } from 'react-native';

/** Fails on systems that have no settings page to open. */
export const openSystemSettings = async (): Promise<void> => Linking.openSettings();
