import { SingtonClass } from '#framework/SingtonClass';

/** The debug switch, set at start-up from the configuration. */
export class DebugUtils extends SingtonClass {
  isDebug = false;
  threshold = 0;

  isOpen(flag: boolean): void {
    this.isDebug = flag;
  }

  setThreshold(threshold: number): void {
    this.threshold = threshold;
  }
}
