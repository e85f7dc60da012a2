import type { Container } from 'pixi.js';
import { DramaType } from '#consts/DramaType';
import { EntityType } from '#consts/EntityType';
import { Gender } from '#consts/Gender';
import { GlobalCfg } from '#consts/GlobalCfg';
import { SpineType } from '#consts/SpineType';
import { pictureMemory } from '#engine/pictureMemory';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { type DramaLine, LangResService } from '#framework/LangResService';
import { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';
import { uiConfig } from '#ui/uiConfig';

type Callback = ((...args: never[]) => void) | null;

const SEEN = 'drama';
const GUIDE = 'newbie_';
/** Who speaks for the guide. */
const guides: Partial<Record<Gender, string>> = { [Gender.MALE]: '102805', [Gender.FEMALE]: '102905' };
/** Lines that leave the text before them where it is. */
const EFFECTS = ['flash', 'quake'];
/** At its full size a figure is so high, with some room for what it wears on its head. */
const FIGURE_HEIGHT = 300;
/** Down to here a lesson covers the screen, if it stands at its top. */
const LESSON_BOTTOM = 170;
/** What tells something by the way and goes by itself. */
const PASSING = ['cmpTip', 'cmpAddTotal', 'cmpSubTotal'];
/** The figures turn towards each other, and a little away from the middle. */
const FIGURE_OFFSET = 16;
/** So long a line waits for who speaks it. */
const SPEAKER_MS = 1000;

/**
 * Tells a story of the language table above all that shows, a line a tap. One is told at a time, the others wait. A story
 * whose parent view closes is over.
 */
export class DramaUtils {
  private static stories: DramaUtils[] = [];
  private static waiting: (() => void)[] = [];
  /** Whether one has ended since the last frame. */
  private static hasJustEnded = false;

  private panel!: ComponentMap['cmpDrama'];
  private lines: DramaLine[] = [];
  private index = 0;
  private userInfo: UserInfo | null = null;
  private avatar = '';
  private figure: SpineSprite | null = null;
  private stopResize = (): void => {};

  constructor(
    private readonly parent: Container,
    private readonly key: string,
    private readonly params: string | object,
    private readonly callback?: Callback,
    private readonly thisObj?: unknown,
    private readonly args: unknown[] = [],
  ) {}

  static get isTelling(): boolean {
    return DramaUtils.stories.length > 0;
  }

  /** Runs once no story is being told. */
  static afterStories(run: () => void): void {
    if (DramaUtils.isTelling) DramaUtils.waiting.push(run);
    else run();
  }

  // ---- Stories that were told to their end

  static getObj(): string[] {
    return platform.storage.getItem(SEEN)?.split(',').filter(Boolean) ?? [];
  }

  static hasObj(key: string): boolean {
    return DramaUtils.getObj().includes(key);
  }

  static setObj(key: string): void {
    if (!DramaUtils.hasObj(key)) platform.storage.setItem(SEEN, [...DramaUtils.getObj(), key].join(','));
  }

  /** Whether there is such a story and the player doesn't know it yet. */
  static isNews(key: string): boolean {
    return !!LangResService.getGameDrama(key) && !DramaUtils.hasObj(key);
  }

  /** Tells a story that the player doesn't know yet, if there is such a one, and goes on. */
  static tellOnce(parent: Container, key: string, userInfo: UserInfo, goOn: () => void, about?: UINode[]): void {
    if (!DramaUtils.isNews(key)) {
      goOn();
      return;
    }
    const story = new DramaUtils(parent, key, '', goOn);
    story.init(userInfo, about);
    story.show();
    App.pomelo!.notify('player.playerHandler.showDrama', { key });
  }

  /** The first lesson comes with who speaks it. */
  static prepareGuide({ gender }: UserInfo): void {
    const guide = guides[gender];
    if (guide) void SpineObject.prepare(SpineType.CHAR, guide);
  }

  // ---- One story

  /** A lesson of the guide covers nothing of what it is about. */
  init(userInfo: UserInfo | null, about: UINode[] = []): void {
    this.userInfo = userInfo;
    this.lines = LangResService.getGameDrama(this.key) ?? [];
    this.panel = createComponent('cmpDrama');
    if (this.key.startsWith(GUIDE)) {
      const isHigh = about.some((control) => control.stageBox().y < uiConfig.topInset + LESSON_BOTTOM);
      this.panel.pages('kind').selectedPage = isHigh ? 'below' : 'above';
    }
    const buttons = [this.panel.get('cmpBtn2'), this.panel.get('cmpBtn3')].flatMap(({ children }) => children);
    for (const button of buttons as ComponentMap['btnSecondary72'][]) button.onTap = () => this.next();
    if (this.lines.length) this.showLine();
  }

  show(): void {
    if (!this.lines.length) {
      this.end();
      return;
    }
    // Whoever asks for a story again has lost the first one.
    DramaUtils.stories.find(({ key }) => key === this.key)?.stop();
    this.parent.once('removed', this.stop, this);
    DramaUtils.stories.push(this);
    if (DramaUtils.stories.length === 1) this.appear();
  }

  private appear(): void {
    const { panel } = this;
    panel.fillStage();
    this.stopResize = stage.onResize(() => panel.fillStage());
    stage.addChild(panel);
    // What the player has just got is still told.
    for (const one of stage.children.filter(({ label }) => PASSING.includes(label))) stage.addChild(one);
    // Between two of them the screen stays dark.
    panel.alpha = DramaUtils.hasJustEnded ? 1 : 0;
    tween(panel).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.sineIn);
  }

  private next(): void {
    this.index++;
    if (this.index < this.lines.length) this.showLine();
    else this.end();
  }

  private end(): void {
    DramaUtils.setObj(this.key);
    this.stop();
    this.callback?.apply(this.thisObj, this.args as never[]);
  }

  private stop(): void {
    const { stories } = DramaUtils;
    const place = stories.indexOf(this);
    if (place < 0) return;
    stories.splice(place, 1);
    this.parent.off('removed', this.stop, this);
    this.stopResize();
    stopTweens(this.panel);
    stopTweens(this.panel.get('txtMsg'));
    this.panel.destroy({ children: true });
    DramaUtils.hasJustEnded = true;
    ticker.callLater(() => (DramaUtils.hasJustEnded = false));
    if (place === 0) stories[0]?.appear();
    if (!stories.length) for (const run of DramaUtils.waiting.splice(0)) run();
  }

  // ---- Its lines

  private showLine(): void {
    const line = this.withSpeaker(this.lines[this.index]);
    if (line.voice) App.SoundManager.playEffect(line.voice);
    if (!EFFECTS.includes(line.lines)) this.showText(line.lines);
    if (line.avatar !== this.avatar) this.showAvatar(line);
    this.avatar = line.avatar;
    this.showName(line);
    const { panel } = this;
    const isChoice = line.type === DramaType.DOUBLE || line.type === DramaType.THREE;
    panel.get('cmpBtn2').visible = line.type === DramaType.DOUBLE;
    panel.get('cmpBtn3').visible = line.type === DramaType.THREE;
    panel.get('labNext').visible = !isChoice;
    panel.onTap = isChoice ? null : () => this.next();
  }

  /** The player speaks the lines without a name. */
  private withSpeaker(line: DramaLine): DramaLine {
    const { userInfo } = this;
    const guide = this.key.startsWith(GUIDE) && userInfo && guides[userInfo.gender];
    if (guide) {
      return { ...line, avatar: guide, name: LangResService.getGameObj(EntityType.PARTNER, guide).name ?? line.name };
    }
    return line.name ? line : { ...line, name: userInfo?.playerName ?? '', avatar: userInfo?.leader?.itemId ?? '' };
  }

  private showText(text: string): void {
    const message = this.panel.get('txtMsg');
    message.text = App.StringUtils.replaceParam(text, Object(this.params), 9999);
    stopTweens(message);
    message.alpha = 0;
    // The paper is never seen empty, however few frames there are.
    tween(message).to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.sineOut);
  }

  private showAvatar({ avatar, side }: DramaLine): void {
    const isRight = side === 'right';
    const [left, right] = [this.panel.get('cmpAvatarL'), this.panel.get('cmpAvatarR')];
    left.visible = !!avatar && !isRight;
    right.visible = !!avatar && isRight;
    // One that is still being loaded goes back to its pool too.
    this.figure?.destroy();
    this.figure = null;
    if (!avatar) return;
    pictureMemory.open(SPEAKER_MS);
    const place = (isRight ? right : left).get('loadAvatar');
    const towardsMiddle = isRight ? -1 : 1;
    const scale = place.height / FIGURE_HEIGHT;
    const x = place.x + place.width / 2 - FIGURE_OFFSET * towardsMiddle;
    const y = place.y + place.height;
    const figure = new SpineSprite(SpineType.CHAR, avatar, x, y, scale * towardsMiddle, scale);
    this.figure = figure;
    place.parent!.addChild(figure);
    void figure.playAction('idle');
  }

  private showName({ name, side }: DramaLine): void {
    const isRight = side === 'right';
    const [left, right] = [this.panel.get('cmpNameL'), this.panel.get('cmpNameR')];
    left.visible = !!name && !isRight;
    right.visible = !!name && isRight;
    (isRight ? right : left).get('txtName').text = name;
  }
}
