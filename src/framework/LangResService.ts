import { firstTables, textTables } from '#consts/textTables';
import { resources } from '#engine/ResourceStore';
import { Log } from '#framework/Log';

type Texts = Record<string, string>;

/** What most entries of the object table have. */
interface NamedObject {
  name?: string;
  desp?: string;
}

/** One line of a story. */
export interface DramaLine {
  type: number;
  /** Where the speaker stands. */
  side: 'left' | 'right';
  avatar: string;
  name: string;
  lines: string;
  voice: string;
}

interface PrivacyTable {
  desp: object[];
  deal: object[];
  agreementUrl: string;
  privacyUrl: string;
}

const GROUP = 'lang';

/** The texts of the configured language. */
export class LangResService {
  private static loading: Promise<void> | null = null;
  private static isLoaded = false;

  /** Makes the tables known, as groups: those of the first screens, and all. */
  static declare(folder: string, language: string): void {
    for (const name of textTables) resources.declare(name, 'json', `${folder}${name}_${language}.json`);
    resources.declareGroup('firstTexts', firstTables);
    resources.declareGroup(GROUP, textTables);
  }

  /** Loads the tables once; everyone who asks is called when they are there. After a failure the next call tries again. */
  static loadRes(
    folder: string,
    language: string,
    done: () => void,
    thisObj?: unknown,
    failed: (error: Error) => void = (error) => Log.error(error.message),
  ): void {
    if (LangResService.isLoaded) {
      done.call(thisObj);
      return;
    }
    LangResService.loading ??= LangResService.loadTables(folder, language);
    LangResService.loading.then(
      () => done.call(thisObj),
      (error) => failed.call(thisObj, error),
    );
  }

  static clearLangRes(): void {
    LangResService.loading = null;
    LangResService.isLoaded = false;
    resources.releaseGroup(GROUP);
  }

  /** The message of a result code, or that of an unknown error. */
  static getGameMsg(code: number | string | undefined): string {
    const messages = table<Texts>('gameMsg');
    return messages[String(code)] || messages['503'];
  }

  static getGameUI(section: string, key: string): string {
    const sections = table<Record<string, Texts>>('gameUI');
    return sections[section]?.[key] || sections.common?.unknow;
  }

  /** The entry, a record or a text by kind. An unknown one gives a text, of which every field is undefined. */
  static getGameObj<T = NamedObject>(kind: string, id: string | number): T {
    const kinds = table<Record<string, Record<string, unknown>>>('gameObj');
    return (kinds[kind]?.[id] || kinds.common?.unknow) as T;
  }

  /** All entries of a kind by id; a text when the kind is unknown. */
  static getGameObjs<T = NamedObject>(kind: string): Record<string, T> {
    const kinds = table<Record<string, Record<string, unknown>>>('gameObj');
    return (kinds[kind] ?? kinds.common?.unknow) as Record<string, T>;
  }

  static getGameDrama(key: string): DramaLine[] | undefined {
    return table<Record<string, DramaLine[]>>('gameDrama')[key];
  }

  static getGameGuide(key: string): object[] | undefined {
    return table<Record<string, object[]>>('gameGuide')[key];
  }

  static getPrivacyDesp(): object[] | undefined {
    return table<PrivacyTable>('gamePrivacy').desp;
  }

  static getPrivacyDeal(): object[] | undefined {
    return table<PrivacyTable>('gamePrivacy').deal;
  }

  static getPrivacyUrl(): string | undefined {
    return table<PrivacyTable>('gamePrivacy').privacyUrl;
  }

  static getAgreementUrl(): string | undefined {
    return table<PrivacyTable>('gamePrivacy').agreementUrl;
  }

  static getAdveCfg(): unknown {
    return table<{ zone?: unknown }>('adve').zone;
  }

  /** The entry of any loaded table, or the message of a system error. */
  static getResByCode(name: string, code: number | string): unknown {
    return table<Record<string, unknown>>(name)[code] || LangResService.getGameMsg(500);
  }

  private static async loadTables(folder: string, language: string): Promise<void> {
    LangResService.declare(folder, language);
    try {
      await resources.loadGroup(GROUP);
      LangResService.isLoaded = true;
    } catch (error) {
      LangResService.loading = null;
      throw error;
    }
  }
}

function table<T>(name: string): T {
  return resources.get<T>(name) ?? ({} as T);
}
