interface Named { first_name?: string | null, last_name?: string | null }

/** "Ada Lind", or as much of it as there is. */
export const fullName = (person?: Named | null) => [person?.first_name, person?.last_name].filter(Boolean).join(' ')
