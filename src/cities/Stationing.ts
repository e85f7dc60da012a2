import { type Candidate, type CityRef, idOf, readStationed, type Stationed } from '#cities/stationRecords';
import { StationInfoWin } from '#common/StationInfoWin';
import { StationSelWin } from '#common/StationSelWin';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText } from '#model/readRecord';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';

/** The screen with a city's four places for defenders. */
export interface StationSlots {
  setStationBtn(slot: string, partner: Stationed): void;
  clearStationById(id: string): void;
  refreshStation(stations: Stationed[]): void;
  /** Shows the places as they are by now. */
  reload(): void;
  /** Whether there is still room, if the answer tells. */
  setRoom?(isStation: unknown): void;
}

/**
 * Sends partners into an own city and takes them back. Each controller whose screen shows a city's places makes one; the
 * windows are its own.
 */
export class Stationing {
  /** Until it is answered the screen shows the places as they were. */
  private isChanging = false;

  constructor(
    private readonly owner: BaseController,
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

  /** Of several defenders that were tapped only the last one shows. */
  showInfo(city: CityRef, { id }: { id: Id }): void {
    const isWanted = App.ViewManager.want(this.keys.info);
    this.owner.ask(
      'char.charHandler.getCharInfo',
      { id },
      {
        show: ({ char, stationProp }) => {
          if (!isWanted() || !this.slots(idOf(city))) return;
          // Not one of the profile's: his gear must not count for the player.
          const partner = JoinerInfo.createData(new UserInfo(), CharType.CHAR, char);
          this.open(this.keys.info, this.userInfo(), partner, city, undefined, stationProp);
        },
      },
    );
  }

  showCandidates(city: CityRef, slot: string): void {
    const cityId = idOf(city);
    const isWanted = App.ViewManager.want(this.keys.sel);
    this.owner.ask(
      'city.cityHandler.getChar4Station',
      { city: cityId },
      {
        show: ({ stations, facilities }) => {
          if (isWanted() && this.slots(cityId)) this.open(this.keys.sel, city, readList(stations), slot, facilities);
        },
      },
    );
  }

  fill(city: string): void {
    this.change('autoStation', { city }, (slots, { stations }) => slots?.refreshStation(readStationed(stations)));
  }

  /** The window takes only the answer for the candidate who was tapped last. */
  private preview({ id }: Candidate): void {
    const show = ({ char }: Answer) => App.ViewManager.getShown<StationSelWin>(this.keys.sel)?.setCard(char);
    this.owner.ask('char.charHandler.getCharInfo', { id }, { show });
  }

  private station(city: CityRef, slot: string, candidate: Candidate): void {
    this.change('station', { city: idOf(city), id: candidate.id }, (slots) => {
      App.ViewManager.close(this.keys.sel);
      slots?.setStationBtn(slot, readStationed([candidate])[0]);
    });
  }

  private withdraw(city: CityRef, id: Id): void {
    this.change('withdrawStation', { id, city: idOf(city) }, (slots) => {
      App.ViewManager.close(this.keys.info);
      slots?.clearStationById(readText(id));
    });
  }

  private change(
    method: string,
    body: { city: string; id?: Id },
    show: (slots: StationSlots | null, answer: Answer) => void,
  ) {
    if (this.isChanging) return;
    this.isChanging = true;
    const { city } = body;
    this.owner.ask(`city.cityHandler.${method}`, body, {
      end: () => {
        this.isChanging = false;
      },
      show: (answer) => {
        const slots = this.slots(city);
        slots?.setRoom?.(answer.isStation);
        show(slots, answer);
      },
      reload: () => {
        for (const key of Object.values(this.keys)) App.ViewManager.close(key);
        this.slots(city)?.reload();
      },
    });
  }

  private open(key: number, ...args: unknown[]): void {
    App.ViewManager.openWin(key, ...args);
  }
}
