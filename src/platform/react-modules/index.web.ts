// Every screen needs these modules. The web build puts them into a separate script, which runs while the browser still
// compiles the rest of the app.
import 'react-dom/client';
import 'react-native-web/dist/exports/View';
import 'react-native-web/dist/exports/Text';
