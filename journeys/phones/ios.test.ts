import { runOn } from './run';

runOn('ios');
