import { runOn } from './run';

runOn('android');
