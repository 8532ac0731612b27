/** One short vibration. */
export type Vibrate = (milliseconds: number) => void;
