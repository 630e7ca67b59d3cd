interface Field {
  record: Record<string, unknown>
  name: string
  before: unknown
  filled: unknown
}

/** What the app has entered by itself, because of something that may still be put right. */
export class FilledIn {
  protected fields: Field[] = []

  fill<Entry extends object>(entry: Entry, values: Partial<Entry>) {
    const record = entry as Record<string, unknown>
    for (const [name, filled] of Object.entries(values)) {
      this.fields.push({ record, name, before: record[name], filled })
      record[name] = filled
    }
  }

  /** All is as it was before, but for what the user has changed since. What it gives back puts all in again as it stood. */
  takeBack() {
    const stood = this.fields.map(({ record, name }) => ({ record, value: { [name]: record[name] } }))
    for (const { record, name, before, filled } of this.fields.reverse()) if (record[name] === filled) record[name] = before
    this.fields = []
    return () => stood.forEach(({ record, value }) => this.fill(record, value))
  }
}
