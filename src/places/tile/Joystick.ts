/*
 * Turns the touches of one finger on an area of the view into angles and a final release. A press
 * on the area puts the knob under the finger and starts listening on the stage, so the finger may
 * leave the area while it pulls. Moves are followed by their change since the last event and kept
 * within the radius; the release ends the listening, lets the knob glide back and is reported at
 * once, not after the glide.
 */
import { EventEmitter, type FederatedPointerEvent } from 'pixi.js';
import { stage } from '#engine/Stage';
import { Ease, stopTweens, tween } from '#engine/tween';
import { MathUtils } from '#framework/MathUtils';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';
import { uiRoot } from '#ui/uiRoot';

interface JoystickParts {
  btnJoyStick: UIButton<{ thumb: UINode }>;
  joyStickTouchArea: UINode;
  joystick_center: UINode;
}

interface JoystickEvents {
  /** With the angle in degrees: 0 is right, 90 is down. */
  JoystickMoving: [angle: number];
  JoystickUp: [];
}

const NO_TOUCH = -1;
const RETURN_MS = 300;

/** A stick that appears under the finger and follows it. */
export class Joystick extends EventEmitter<JoystickEvents> {
  /** How far the knob can be pulled. */
  radius = 150;

  private readonly knob: UIButton;
  private readonly thumb: UINode;
  private readonly area: UINode;
  private readonly centre: UINode;
  /** Where the middle of the knob is while nobody holds it. */
  private readonly rest: { x: number; y: number };
  private touchId = NO_TOUCH;
  private start = { x: 0, y: 0 };
  private last = { x: 0, y: 0 };

  constructor(view: UIComponent<JoystickParts>) {
    super();
    this.knob = view.get('btnJoyStick');
    this.thumb = this.knob.get('thumb');
    this.area = view.get('joyStickTouchArea');
    this.centre = view.get('joystick_center');
    // Read before the anchors change: a centre at 100, 900 of 80 by 80 gives a rest of 140, 940.
    const { x, y, width, height } = this.centre;
    this.rest = { x: x + width / 2, y: y + height / 2 };
    for (const part of [this.knob, this.centre]) {
      part.setAnchor(0.5);
      part.position.copyFrom(this.rest);
    }
    this.thumb.origin.set(this.thumb.width / 2, this.thumb.height / 2);
    // The touches on it are the area's.
    this.knob.touchable = false;
    this.area.opaque = true;
    this.area.on('pointerdown', this.Trigger, this);
  }

  /** Starts with a touch that went down elsewhere, too. */
  Trigger({ pointerId, global }: FederatedPointerEvent): void {
    // Further fingers are ignored while one holds the stick.
    if (this.touchId !== NO_TOUCH) return;
    this.touchId = pointerId;
    // A return still under way would otherwise go on pulling the knob away from the new finger.
    stopTweens(this.knob);
    const x = Math.min(Math.max(global.x, 0), this.area.width);
    const y = Math.min(Math.max(global.y, this.area.y), uiRoot.height);
    this.start = { x, y };
    this.last = { x, y };
    this.knob.selected = true;
    this.knob.position.set(x, y);
    this.centre.visible = true;
    this.centre.position.set(x, y);
    this.thumb.angle = angleBetween(this.rest, this.start) + 90;
    stage.on('globalpointermove', this.move, this);
    stage.on('pointerup', this.release, this);
    stage.on('pointerupoutside', this.release, this);
  }

  private move({ pointerId, global }: FederatedPointerEvent): void {
    if (pointerId !== this.touchId) return;
    const { start, last, knob } = this;
    // Adding the finger's change to the knob's own place lets the knob answer as soon as the
    // finger turns back, even from far outside the radius.
    const pulled = { x: knob.x + global.x - last.x, y: knob.y + global.y - last.y };
    this.last = { x: global.x, y: global.y };
    const angle = angleBetween(start, pulled);
    // A pull from 300, 800 to 600, 800 is 300 long, so the share is 150 / 300 = 0.5 and the knob
    // stops at x 450. With no pull the division gives Infinity, which the minimum turns into 1.
    const share = Math.min(1, this.radius / Math.hypot(pulled.x - start.x, pulled.y - start.y));
    const x = start.x + (pulled.x - start.x) * share;
    const y = start.y + (pulled.y - start.y) * share;
    knob.position.set(Math.max(x, 0), Math.min(y, uiRoot.height));
    this.thumb.angle = angle + 90;
    this.emit('JoystickMoving', angle);
  }

  private release({ pointerId }: FederatedPointerEvent): void {
    if (pointerId !== this.touchId) return;
    // Cleared before the glide, so a new touch can begin during it.
    this.touchId = NO_TOUCH;
    this.thumb.angle += 180;
    this.centre.visible = false;
    tween(this.knob)
      .to({ ...this.rest }, RETURN_MS, Ease.circOut)
      .call(() => this.comeToRest());
    stage.off('globalpointermove', this.move, this);
    stage.off('pointerup', this.release, this);
    stage.off('pointerupoutside', this.release, this);
    this.emit('JoystickUp');
  }

  private comeToRest(): void {
    this.knob.selected = false;
    this.thumb.angle = 0;
    this.centre.visible = true;
    this.centre.position.copyFrom(this.rest);
  }
}

function angleBetween(from: { x: number; y: number }, to: { x: number; y: number }): number {
  const maths = MathUtils.getSingtonInstance();
  return maths.getAngle(maths.getRadian2(from.x, from.y, to.x, to.y));
}
