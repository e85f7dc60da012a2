import { UserInfo } from '#model/UserInfo';

/** Makes room for another account. Only the count of cultivation changes goes on: late answers are told by it. */
export function emptyProfile(userInfo: UserInfo): void {
  const { cultivationMutationEpoch } = userInfo;
  Object.assign(userInfo, new UserInfo(), { cultivationMutationEpoch });
}
