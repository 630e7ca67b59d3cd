/**
 * For a choice that empties or fills other fields: who puts it right finds again what she had entered under it.
 * `choice` is the one at the start.
 */
export class PerChoice<Entered> {
  private readonly entered = new Map<string, Entered>()

  constructor(public choice: unknown) {}

  /** Keeps what stood there under the choice so far, and gives back what once stood there under the new one. */
  turnTo(choice: unknown, entered: Entered) {
    this.entered.set(String(this.choice), entered)
    this.choice = choice
    return this.entered.get(String(choice))
  }
}
