import type { ManualPlatform } from '#engine/ManualPlatform';
import type { Answer, AnswerCallback } from '#net/Answer';
import { fakeClient } from './fakeClient';
import { playFrames } from './frames';

interface Question {
  route: string;
  /** The last word of the route. */
  method: string;
  body: Record<string, unknown>;
  answer: AnswerCallback;
}

/** What a controller has asked the server, and the test hasn't answered yet. */
export class OpenQuestions {
  list: Question[] = [];
  readonly client = fakeClient(
    (route, body, answer) => void this.list.push({ route, method: route.split('.')[2], body: { ...body }, answer }),
  );

  constructor(private readonly machine: ManualPlatform) {}

  /** The names of all questions, the oldest first. */
  get methods(): string[] {
    return this.list.map(({ method }) => method);
  }

  /** Answers the oldest question, or the one at that place, while the time stands still. Gives what was asked. */
  reply(answer: Answer, index = 0): Question['body'] {
    const question = this.list[index];
    if (!question) throw new Error(`Nobody asks for that, but for ${this.methods}`);
    this.list.splice(index, 1);
    question.answer(answer);
    return question.body;
  }

  /** Answers the oldest question of that name, and lets the screen follow. */
  answer(method: string, answer: Answer, ms = 500): Question['body'] {
    const body = this.reply(answer, this.methods.indexOf(method));
    playFrames(this.machine, ms);
    return body;
  }

  refuse(method: string, code?: number, more = {}): Question['body'] {
    return this.answer(method, { error: true, code, ...more });
  }

  /** Ends all that a test isn't about. */
  settle(): void {
    for (const { answer } of this.list.splice(0)) answer({});
  }

  /** What is asked under that name. */
  of(method: string): Question['body'][] {
    return this.list.filter((one) => one.method === method).map(({ body }) => body);
  }
}
