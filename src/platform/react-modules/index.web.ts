// Every screen needs these modules. The browser runs them while it is still compiling the rest of the app.
import 'react-dom/client';
import 'react-native-web/dist/exports/View';
import 'react-native-web/dist/exports/Text';
