/**
 * npm runs this after `npm ci` and after `npm install` without arguments, so that the commands of this project don't install the
 * same packages again.
 */
import { noteInstalled } from './lib/project.mjs';

await noteInstalled();
