import { sendEarlyRequests } from './first-requests';

// Browsers load this file and its imports as a separate script, before the rest of the app. Keep it small.
sendEarlyRequests();
