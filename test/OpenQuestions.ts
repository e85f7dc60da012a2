import type { ManualPlatform } from '#engine/ManualPlatform';
import type { Answer, AnswerCallback } from '#net/Answer';
import { fakeClient } from './fakeClient';
import { playFrames } from './frames';

interface Question {
  /** The last word of the route. */
  method: string;
  body: Record<string, unknown>;
  answer: AnswerCallback;
}

/** What a controller has asked the server, and the test hasn't answered yet. */
export class OpenQuestions {
  list: Question[] = [];
  readonly client = fakeClient(
    (route, body, answer) => void this.list.push({ method: route.split('.')[2], body: { ...body }, answer }),
  );

  constructor(private readonly machine: ManualPlatform) {}

  /** Answers the oldest question of that name, and lets the screen follow. Gives what was asked. */
  answer(method: string, body: Answer, ms = 500): Question['body'] {
    const question = this.list.find((one) => one.method === method);
    if (!question) throw new Error(`Nobody asks for ${method}, but for ${this.list.map((one) => one.method)}`);
    this.list.splice(this.list.indexOf(question), 1);
    question.answer({ error: false, ...body });
    playFrames(this.machine, ms);
    return question.body;
  }

  refuse(method: string, code?: number, more = {}): Question['body'] {
    return this.answer(method, { error: true, code, ...more });
  }

  /** Ends all that a test isn't about. */
  settle(): void {
    for (const { answer } of this.list.splice(0)) answer({ error: false });
  }

  /** What is asked under that name. */
  of(method: string): Question['body'][] {
    return this.list.filter((one) => one.method === method).map(({ body }) => body);
  }
}
