import { platform } from '#engine/platform';
import { SingtonClass } from '#framework/SingtonClass';

/** Requests to the account server. */
export class Http extends SingtonClass {
  private server = '';

  initServer(address: string): void {
    this.server = address;
  }

  /** Gives the answer's text; rejects when there is none in time. */
  post(path: string, form: string, timeoutMs: number): Promise<string> {
    return platform.postForm(this.server + path, form, timeoutMs);
  }
}
