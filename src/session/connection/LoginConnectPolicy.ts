interface StageRule {
  /** Milliseconds that the stage may take. */
  timeout: number;
  /** Code of the message when it takes longer. */
  late: string;
  /** A failure starts the login once more. */
  retried: boolean;
}

/** How long a sign-in waits at each stage, when it tries again, and what the player reads when it fails. */
export class LoginConnectPolicy {
  static readonly STAGE_IDLE = 'idle';
  static readonly STAGE_GATE_CONNECT = 'gate_connect';
  static readonly STAGE_GATE_QUERY = 'gate_query';
  static readonly STAGE_CONNECTOR_CONNECT = 'connector_connect';
  static readonly STAGE_AUTH_LOGIN = 'auth_login';
  static readonly STAGE_RETRY_WAIT = 'retry_wait';
  static readonly STAGE_COMPLETE = 'complete';

  static readonly FAILURE_TIMEOUT = 'timeout';
  static readonly FAILURE_TRANSPORT = 'transport';
  static readonly FAILURE_SERVICE = 'service';
  static readonly FAILURE_REQUEST = 'request';

  static readonly GATE_TIMEOUT = 5000;
  static readonly CONNECTOR_TIMEOUT = 12000;
  static readonly AUTH_TIMEOUT = 20000;
  static readonly RETRY_DELAY = 500;
  static readonly MAX_PRE_AUTH_RETRIES = 1;

  private static readonly rules: Record<string, StageRule | undefined> = {
    [this.STAGE_GATE_CONNECT]: { timeout: this.GATE_TIMEOUT, late: '2021', retried: true },
    [this.STAGE_GATE_QUERY]: { timeout: this.GATE_TIMEOUT, late: '2023', retried: true },
    [this.STAGE_CONNECTOR_CONNECT]: { timeout: this.CONNECTOR_TIMEOUT, late: '2021', retried: true },
    [this.STAGE_AUTH_LOGIN]: { timeout: this.AUTH_TIMEOUT, late: '2023', retried: false },
  };

  /** 0 for a stage without a limit. */
  static getTimeout(stage: string): number {
    return this.rules[stage]?.timeout ?? 0;
  }

  static shouldAutoRetry(stage: string, retries: number, retryable: boolean): boolean {
    return retryable && retries < this.MAX_PRE_AUTH_RETRIES && !!this.rules[stage]?.retried;
  }

  static getErrorCode(stage: string, failure: string): string {
    if (failure === this.FAILURE_TIMEOUT) return this.rules[stage]?.late ?? '2021';
    return failure === this.FAILURE_SERVICE ? '2022' : '2017';
  }
}
