/** npm runs this after each installation: what somebody has installed by hand is not installed once more. */
import { noteInstalled } from './lib/project.mjs';

await noteInstalled();
