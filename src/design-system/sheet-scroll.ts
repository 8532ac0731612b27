import { createContext, useContext } from 'react';

/** Moves the content of the sheet that stands around, by so many points. */
export const SheetScrollContext = createContext<(distance: number) => void>(() => undefined);
export const useScrollSheetBy = () => useContext(SheetScrollContext);
