/*
 * Moves workers between buildings and opens the window of the house. The constructor ties four
 * messages to four server methods, all of which run through change. A good answer is booked by the
 * controller, then shown in the homeland and in the house window if that is open; a bad one goes
 * to buildings.refuse.
 */
import { BuildingType } from '#consts/BuildingType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readList } from '#model/readRecord';
import { type Answer, failureCode } from '#net/Answer';
import { readBuilding } from '#places/homeland/Building';
import { producing } from '#places/homeland/Buildings';
import type { HomelandController } from '#places/homeland/HomelandController';
import type { HouseWin } from '#places/homeland/HouseWin';

const UNKNOWN = 503;

/** Who works where. */
export class Workers {
  constructor(private readonly owner: HomelandController) {
    const change = (message: number, method: string) =>
      owner.registerFunc(message, (type: string) => this.change(method, type));
    change(GameConst.HOMELAND_ADD_EMPLOYEE, 'addEmployee');
    change(GameConst.HOMELAND_SUB_EMPLOYEE, 'subEmployee');
    change(GameConst.HOMELAND_ADD_EMPLOYEESPEC, 'addEmployeeSpec');
    change(GameConst.HOMELAND_SUB_EMPLOYEESPEC, 'subEmployeeSpec');
  }

  /**
   * Opens nothing when the records hold no house. The yards handed to the window are the buildings
   * whose type is listed in producing.
   */
  showHouse({ buildings, crew, jobless, people }: Answer): void {
    const key = ViewConst.HomelandHouse;
    const records = readList<BuildingRecord>(buildings).map(readBuilding);
    const house = records.find(({ type }) => type === BuildingType.HOUSE);
    if (!house) return;
    const yards = records.filter(({ type }) => producing.includes(type));
    App.ViewManager.openWin(key, this.owner.userInfo, yards, house, crew, jobless, people);
  }

  /** The answer holds the changed building, or all of them. */
  private change(method: string, type: string): void {
    const { owner } = this;
    const show = App.SceneManager.whileHere((answer: Answer) => {
      if (answer.error || !answer.building) {
        // The answer is spread after UNKNOWN, so its own code wins: an answer with code 7 keeps 7,
        // and one without a code gets 503.
        owner.buildings.refuse(type, { ...answer, code: failureCode({ code: UNKNOWN, ...answer }) });
        return;
      }
      owner.show(answer);
      App.ViewManager.getShown<HouseWin>(ViewConst.HomelandHouse)?.refresh(owner.buildings.all);
    });
    // Quick taps send one worker each.
    App.pomelo!.request(`city.cityHandler.${method}`, { type }, (answer) => {
      // Booking stands outside whileHere, so it does not depend on the scene still being there. It
      // also comes first, so what is shown next rests on booked data.
      if (!answer.error) owner.book(answer);
      show(answer);
    });
  }
}
