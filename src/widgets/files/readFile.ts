/** A file as a data address: the type that the device reports, and all of its bytes in Base64. */
export function readFile(file: File): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

/** The file that was picked. The input is ready for another one then, also for the same. */
export function takeFile(event: Event): File | undefined {
  const input = event.target as HTMLInputElement
  const [file] = input.files ?? []
  input.value = ''
  return file
}
