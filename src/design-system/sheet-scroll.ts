import { createContext, useContext } from 'react';

/** Scrolls the content of the surrounding sheet by a distance in points. */
export const SheetScrollContext = createContext<(distance: number) => void>(() => undefined);
export const useScrollSheetBy = () => useContext(SheetScrollContext);
