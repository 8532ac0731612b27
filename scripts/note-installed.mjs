/** npm runs this whenever it has changed the packages: what somebody has installed by hand is not installed once more. */
import { noteInstalled } from './lib/project.mjs';

await noteInstalled();
