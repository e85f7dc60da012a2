/** Admits a few sounds a frame: four ordinary ones, one of a hero and one of a boss. */
export class SoundChannelPool {
  static readonly ins = new SoundChannelPool();

  private ordinary = 0;
  private hero = 0;
  private boss = 0;

  canPlay(priority: number, isHero: boolean, isBoss: boolean): boolean {
    if (isBoss) return this.boss++ === 0;
    if (isHero) return this.hero++ === 0;
    if (this.ordinary >= 4 && priority < 3) return false;
    this.ordinary++;
    return true;
  }

  resetFrame(): void {
    this.ordinary = 0;
    this.hero = 0;
    this.boss = 0;
  }
}
