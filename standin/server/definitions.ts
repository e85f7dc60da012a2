import { type Definitions, message } from '#standin/server/protobuf';

/** Messages of the client that travel as protobuf when the server is started with `compact`. */
export const clientDefinitions: Definitions = {
  'gate.gateHandler.queryEntry': message({ uid: 'optional string' }),
  'connector.entryHandler.authLogin': message({
    account: 'optional string',
    curTime: 'optional uInt32',
    token: 'optional string',
    channel: 'optional uInt32',
    ver: 'optional string',
    playerName: 'optional string',
  }),
};

/** Pushes that travel as protobuf then. */
export const serverDefinitions: Definitions = {
  onTask: message({ taskId: 'optional string', val: 'optional uInt32', curVal: 'optional uInt32' }),
  onTaskFinish: message({ taskId: 'optional string', val: 'optional uInt32', curVal: 'optional uInt32' }),
  onRobGold: message({ gold: 'optional uInt32' }),
};
