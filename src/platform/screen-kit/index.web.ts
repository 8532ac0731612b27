// Every screen needs these. A browser runs them while it still compiles the rest of the app.
import 'react-dom/client';
import 'react-native-web/dist/exports/View';
import 'react-native-web/dist/exports/Text';
