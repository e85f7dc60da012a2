import { resources } from '#engine/ResourceStore';
import { SingtonClass } from '#framework/SingtonClass';

type Codes = Record<string, number>;
/** The common codes, then a section for each module of the server. */
type CodeTable = Codes & Record<string, Codes>;

/** The server's result codes by name. An unknown name gives the code of bad parameters, which no module uses. */
export class CodeUtils extends SingtonClass {
  get(section: string, name: string): number {
    return this.table?.[section]?.[name] || this.getCommon('FA_PARAMS');
  }

  getCommon(name: string): number {
    return this.table?.[name] || this.table?.FA_PARAMS || 400;
  }

  getOK(): number {
    return 200;
  }

  getFAIL(): number {
    return 500;
  }

  private get table(): CodeTable | null {
    return resources.get<CodeTable>('code_json');
  }
}
