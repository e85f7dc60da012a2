import { type Candidate, type CityRef, idOf, readStationed, type Stationed } from '#cities/stationRecords';
import { StationInfoWin } from '#common/StationInfoWin';
import { StationSelWin } from '#common/StationSelWin';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { Errands } from '#net/Errands';

/** The screen with a city's four places for defenders. */
export interface StationSlots {
  setStationBtn(slot: string, partner: Stationed): void;
  clearStationById(id: string): void;
  refreshStation(stations: Stationed[]): void;
  /** Whether there is still room, if the answer tells. */
  setRoom?(isStation: unknown): void;
}

/**
 * Sends partners into an own city and takes them back. Each controller whose screen shows a city's places makes one; the
 * windows are its own.
 */
export class Stationing {
  private readonly errands = new Errands();

  constructor(
    owner: BaseController,
    /** For toasts. */
    private readonly view: BaseSpriteView,
    private readonly keys: { info: number; sel: number },
    /** None while the screen doesn't show. */
    private readonly slots: (city: string) => StationSlots | null,
    private readonly userInfo: () => UserInfo,
  ) {
    App.ViewManager.register(keys.info, new StationInfoWin(owner, LayerManager.UI_Popup));
    App.ViewManager.register(keys.sel, new StationSelWin(owner, LayerManager.UI_Popup));
    owner.registerFunc(GameConst.COMMON_STATION_SEL, this.station, this);
    owner.registerFunc(GameConst.COMMON_STATION_SEL_INFO, this.preview, this);
    owner.registerFunc(GameConst.COMMON_STATION_WITHDRAW, this.withdraw, this);
  }

  /** To be called for each new connection. */
  onServerClient(): void {
    this.errands.forget();
  }

  showInfo(city: CityRef, { id }: { id: Id }): void {
    this.ask('char.charHandler.getCharInfo', { id }, ({ char, stationProp }) => {
      if (!this.slots(idOf(city))) return;
      // Not one of the profile's: his gear must not count for the player.
      const partner = JoinerInfo.createData(new UserInfo(), CharType.CHAR, char);
      this.open(this.keys.info, this.userInfo(), partner, city, undefined, stationProp);
    });
  }

  showCandidates(city: CityRef, slot: string): void {
    const cityId = idOf(city);
    this.ask('city.cityHandler.getChar4Station', { city: cityId }, ({ stations, facilities }) => {
      if (this.slots(cityId)) this.open(this.keys.sel, city, readList(stations), slot, facilities);
    });
  }

  fill(city: string): void {
    this.ask('city.cityHandler.autoStation', { city }, ({ stations, isStation }) => {
      const slots = this.slots(city);
      slots?.refreshStation(readStationed(stations));
      slots?.setRoom?.(isStation);
    });
  }

  /** The window takes only the answer for the candidate who was tapped last. */
  private preview({ id }: Candidate): void {
    App.pomelo!.request('char.charHandler.getCharInfo', { id }, (answer) => {
      if (answer.error) this.refuse(answer);
      else if (App.ViewManager.isShow(this.keys.sel)) {
        App.ViewManager.getView<StationSelWin>(this.keys.sel)!.setCard(answer.char);
      }
    });
  }

  private station(city: CityRef, slot: string, candidate: Candidate): void {
    const cityId = idOf(city);
    this.ask('city.cityHandler.station', { city: cityId, id: candidate.id }, ({ isStation }) => {
      App.ViewManager.close(this.keys.sel);
      const slots = this.slots(cityId);
      slots?.setRoom?.(isStation);
      slots?.setStationBtn(slot, readStationed([candidate])[0]);
    });
  }

  private withdraw(city: CityRef, id: Id): void {
    const cityId = idOf(city);
    this.ask('city.cityHandler.withdrawStation', { id, city: cityId }, ({ isStation }) => {
      App.ViewManager.close(this.keys.info);
      const slots = this.slots(cityId);
      slots?.clearStationById(readText(id));
      slots?.setRoom?.(isStation);
    });
  }

  private ask(route: string, body: object, use: AnswerCallback): void {
    const here = App.SceneManager.whileHere(use);
    this.errands.ask(route, body, (answer) => (answer.error ? this.refuse(answer) : here(answer)));
  }

  private refuse({ code }: Answer): void {
    this.view.showTipByCode(code);
  }

  private open(key: number, ...args: unknown[]): void {
    App.ViewManager.openWin(key, ...args);
  }
}
