import { startEngine } from '#engine/engine';
import { SafeAreaUtils } from '#framework/SafeAreaUtils';
import { Main } from '#shell/Main';

// The page's loader starts the engine, the engine creates the entry class by its name, and the shell looks for the rest.
Object.assign(globalThis, { startEngine, Main, SafeAreaUtils });
