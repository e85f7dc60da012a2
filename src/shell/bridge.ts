/*
 * Installs the native bridge as a side effect of being imported.
 */
import { installNativeBridge } from '#engine/nativeBridge';

installNativeBridge();
