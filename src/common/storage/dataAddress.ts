/** A file as a data address, which a picture can show before it is stored. Fails when it cannot be read. */
export const readDataAddress = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error ?? new Error('The file cannot be read.'))
    reader.readAsDataURL(file)
  })

/** The content of a data address; bare Base64 stays as it is. Old web views read an empty file as "data:". */
export const base64Of = (text: string) => text.replace(/^data:[^,]*,?/, '')
