import { browserPlatform } from '#engine/browserPlatform';
import { usePlatform } from '#engine/platform';

usePlatform(browserPlatform);
