import { createContext, useContext, type ReactElement, type RefObject } from 'react';
import type { TextInputProps } from 'react-native';

import { TextInput } from './text-input';

export type SheetFieldProps = TextInputProps & { ref: RefObject<TextInput | null> };

/**
 * Renders a text field that moves the surrounding sheet with the keyboard. The sheet provides the field through this context,
 * so that screens without a sheet don't have to load the large sheet library.
 */
export const SheetFieldContext = createContext<(props: SheetFieldProps) => ReactElement>((props) => <TextInput {...props} />);

export const SheetTextInput = (props: SheetFieldProps) => useContext(SheetFieldContext)(props);
