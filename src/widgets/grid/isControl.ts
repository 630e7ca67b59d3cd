/** Whether a press was meant for a control inside a row or card, not for the row. */
export const isControl = (event: Event) => !!(event.target as Element).closest('a, button, input, select, textarea, label, .details')
