import { createContext, useContext, type ReactElement, type RefObject } from 'react';
import type { TextInputProps } from 'react-native';

import { TextInput } from './text-input';

export type SheetFieldProps = TextInputProps & { ref: RefObject<TextInput | null> };

/**
 * How a sheet draws a text field, so that typing moves the sheet. The sheet hands it down: plain pages come
 * without the sheet kit, which is larger than all the rest of them.
 */
export const SheetFieldContext = createContext<(props: SheetFieldProps) => ReactElement>((props) => <TextInput {...props} />);

export const SheetTextInput = (props: SheetFieldProps) => useContext(SheetFieldContext)(props);
