import { GameConst } from '#consts/GameConst';
import { PlayerChannel } from '#consts/PlayerChannel';
import { platform } from '#engine/platform';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Pomelo } from '#net/Pomelo';
import { toNumber } from '#rules/toNumber';
import { askAccountServer, refusesToken } from '#session/connection/askAccountServer';
import { LoginConnectPolicy } from '#session/connection/LoginConnectPolicy';
import { LoginFailure, type LoginMessage } from '#session/connection/LoginFailure';
import { type LoginAggregate, LoginFlowUtils } from '#session/connection/LoginFlowUtils';
import { renewClient } from '#session/connection/renewClient';

interface LoadStep extends LoginMessage {
  step?: string;
  /** Its share of the progress bar. */
  weight?: number;
}

interface Way {
  /** What comes before the player's data. */
  stages: Stage[];
  /** Milliseconds that a stage may take. */
  timeout(stage: string): number;
  /** Tries again as the policy says. */
  retries?: boolean;
}

const {
  STAGE_GATE_CONNECT,
  STAGE_GATE_QUERY,
  STAGE_CONNECTOR_CONNECT,
  STAGE_AUTH_LOGIN,
  FAILURE_TIMEOUT,
  FAILURE_TRANSPORT,
  FAILURE_SERVICE,
  FAILURE_REQUEST,
} = LoginConnectPolicy;
const REFRESH_TOKEN = 'refreshPlatToken';
const LAST_STEP = 'finalize';

type Stage =
  | typeof STAGE_GATE_CONNECT
  | typeof STAGE_GATE_QUERY
  | typeof STAGE_CONNECTOR_CONNECT
  | typeof STAGE_AUTH_LOGIN
  | typeof REFRESH_TOKEN;

type LoginAnswer = Answer & LoginAggregate;

const connection: Stage[] = [STAGE_GATE_CONNECT, STAGE_GATE_QUERY, STAGE_CONNECTOR_CONNECT];
const timeout = () => 12_000;

const ways = {
  signIn: {
    stages: [...connection, STAGE_AUTH_LOGIN],
    timeout: (stage) => LoginConnectPolicy.getTimeout(stage) || timeout(),
    retries: true,
  },
  /** After the connection was lost: the token of the sign-in may be used up. */
  reconnect: { stages: [...connection, REFRESH_TOKEN, STAGE_AUTH_LOGIN], timeout },
  authenticate: { stages: [REFRESH_TOKEN, STAGE_AUTH_LOGIN], timeout },
  load: { stages: [], timeout },
} satisfies Record<string, Way>;

export type LoginWay = keyof typeof ways;

/**
 * Brings the player from the gate to his data. One login runs at a time: the promise of one that was cancelled, or that
 * another has followed, stays open for ever.
 */
export class ServerLogin {
  private seq = 0;
  /** Becomes the app's when the player is in: until then nothing else may reach the server, which wouldn't know him. */
  private client = new Pomelo();
  private userInfo!: UserInfo;
  private way: Way = ways.signIn;
  private connector = '';
  /** The last good authentication answer, with the plan by which the data come. */
  private authAnswer: LoginAnswer = {};

  private readonly stages: Record<Stage, () => Promise<void>> = {
    [STAGE_GATE_CONNECT]: () => {
      const { SocketServer, SocketPort } = App.GlobalData;
      return this.connect(STAGE_GATE_CONNECT, `wss://${SocketServer}:${SocketPort}`);
    },
    [STAGE_GATE_QUERY]: () => this.askGate(),
    [STAGE_CONNECTOR_CONNECT]: () => this.connect(STAGE_CONNECTOR_CONNECT, this.connector),
    [REFRESH_TOKEN]: () => this.refreshToken(),
    [STAGE_AUTH_LOGIN]: () => this.authenticate(),
  };

  constructor(
    private readonly on: {
      /** A new client is about to connect. */
      client?(client: Pomelo): void;
      /** Percent of the data that have come, from 0 on, with what the player reads about it. */
      progress?(percent: number, message?: LoginMessage): void;
    },
  ) {}

  get isConnected(): boolean {
    return this.client.isConnected() === true;
  }

  cancel(): void {
    this.seq++;
    if (this.client !== App.pomelo) this.drop();
  }

  /** Gives all that the player's profile is filled with, or throws a `LoginFailure`. */
  async run(way: LoginWay, userInfo: UserInfo): Promise<LoginAggregate> {
    this.seq++;
    this.way = ways[way];
    this.userInfo = userInfo;
    for (let retries = 0; ; retries++) {
      try {
        for (const stage of this.way.stages) await this.stages[stage]();
        const aggregate = await this.load();
        renewClient(this.client);
        return aggregate;
      } catch (failure) {
        if (!(failure instanceof LoginFailure)) throw failure;
        const { stage, answer } = failure;
        // The next attempt mustn't take the gate for the connector.
        if ((connection as string[]).includes(stage)) this.drop();
        const isRetried = LoginConnectPolicy.shouldAutoRetry(stage, retries, answer.retryable !== false);
        if (!this.way.retries || !isRetried) throw failure;
        await this.wait<void>((resolve) => after(LoginConnectPolicy.RETRY_DELAY, resolve));
      }
    }
  }

  private connect(stage: Stage, url: string): Promise<void> {
    this.drop();
    const client = new Pomelo();
    this.client = client;
    this.on.client?.(client);
    return this.wait((resolve, reject) => {
      const fail = () => reject(new LoginFailure(stage, FAILURE_TRANSPORT));
      client.on(Pomelo.EVENT_IO_ERROR, fail);
      client.on(Pomelo.EVENT_CLOSE, fail);
      after(this.way.timeout(stage), () => reject(new LoginFailure(stage, FAILURE_TIMEOUT)));
      client.init({ url }, () => resolve());
    });
  }

  private async askGate(): Promise<void> {
    const answer = await this.ask(STAGE_GATE_QUERY, 'gate.gateHandler.queryEntry', { uid: this.userInfo.account });
    const { code, host, port, reason } = answer;
    if (Number(code) !== GameConst.OK || !host || !port) {
      const kind = reason === 'INVALID_UID' ? FAILURE_REQUEST : FAILURE_SERVICE;
      throw new LoginFailure(STAGE_GATE_QUERY, kind, { retryable: answer.retryable });
    }
    this.connector = `wss://${host}:${port}`;
  }

  /** The account server renews only the tokens of its own accounts. */
  private async refreshToken(): Promise<void> {
    const { userInfo } = this;
    if (userInfo.channel !== PlayerChannel.PLAT) return;
    const form = {
      account: userInfo.account,
      platToken: platform.storage.getItem('platToken'),
      prod: App.GlobalData.product,
    };
    const answer = await this.wait<Answer | null>((resolve) => void askAccountServer('login', form).then(resolve));
    const messageCode = 'loginTokenRefreshFailed';
    if (refusesToken(answer)) {
      throw new LoginFailure(REFRESH_TOKEN, FAILURE_REQUEST, { error: true, code: 501, messageCode });
    }
    const token = answer?.token || answer?.platToken;
    const curTime = answer?.timeStamp || answer?.curTime;
    if (!answer || answer.error || Number(answer.code ?? GameConst.OK) !== GameConst.OK || !token || !curTime) {
      throw new LoginFailure(REFRESH_TOKEN, FAILURE_TRANSPORT, { messageCode });
    }
    Object.assign(userInfo, { token, curTime, channel: Number(answer.channel) || PlayerChannel.PLAT });
    platform.storage.setItem('channel', String(userInfo.channel));
  }

  private async authenticate(): Promise<void> {
    const { account, curTime, token, channel, playerName } = this.userInfo;
    const body = {
      account,
      curTime: Math.floor(toNumber(curTime)),
      token,
      channel,
      ver: App.GlobalData.version,
      playerName,
    };
    const answer = await this.ask(STAGE_AUTH_LOGIN, 'connector.entryHandler.authLogin', body);
    if (answer.error) throw new LoginFailure(STAGE_AUTH_LOGIN, FAILURE_SERVICE, answer);
    this.authAnswer = answer;
  }

  /** Fetches the data in the steps that the server has planned. Without a plan the authentication has brought them. */
  private async load(): Promise<LoginAggregate> {
    const plan = readList<LoadStep>(this.authAnswer.loadPlan).filter(({ step }) => step);
    this.on.progress?.(0, plan[0]);
    if (!plan.length) return this.authAnswer;

    const aggregate = LoginFlowUtils.createAggregate(this.authAnswer);
    const total = plan.reduce((sum, { weight }) => sum + toNumber(weight), 0) || plan.length;
    let done = 0;
    for (const step of plan) {
      LoginFlowUtils.mergeAggregate(aggregate, await this.loadStep(step.step!));
      done += toNumber(step.weight, 1);
      this.on.progress?.(Math.floor((100 * done) / total), step);
    }
    return aggregate;
  }

  private async loadStep(step: string): Promise<LoginAggregate> {
    const isLast = step === LAST_STEP;
    const route = `connector.entryHandler.${isLast ? 'finishLogin' : 'loadLoginStep'}`;
    const answer = await this.ask(LoginFailure.LOAD, route, isLast ? {} : { step }, step);
    if (answer.error) {
      const named = answer.messageCode ? {} : { messageCode: 'loginStepFailed', messageParams: { step } };
      throw new LoginFailure(LoginFailure.LOAD, FAILURE_SERVICE, { ...answer, ...named });
    }
    return isLast ? answer : (answer.data ?? answer);
  }

  /** A failure names the step, if there is one. */
  private ask(stage: string, route: string, body: object, step?: string): Promise<LoginAnswer> {
    return this.wait((resolve, reject) => {
      const fail = (kind: string, messageCode: string) =>
        reject(new LoginFailure(stage, kind, step ? { messageCode, messageParams: { step } } : {}));
      if (!this.isConnected) {
        fail(FAILURE_TRANSPORT, 'loginStepRequestFailed');
        return;
      }
      this.client.requestBounded(route, body, this.way.timeout(stage), (answer) => {
        if (answer.timeout) fail(FAILURE_TIMEOUT, 'loginStepTimeout');
        else if (answer.connection) fail(FAILURE_TRANSPORT, 'loginStepRequestFailed');
        else resolve(answer as LoginAnswer);
      });
    });
  }

  /** Waits for whatever `begin` starts. A login that is over by then never goes on. */
  private async wait<T>(begin: (resolve: (value: T) => void, reject: (failure: LoginFailure) => void) => void) {
    const { seq } = this;
    try {
      return await new Promise<T>(begin);
    } finally {
      if (seq !== this.seq) await new Promise(() => {});
    }
  }

  private drop(): void {
    this.client.off();
    this.client.disconnect();
  }
}
