import { callEarly } from './first-calls';

// Browsers get this file and all that it imports in a script of its own, before the rest of the app. It should stay small.
callEarly();
