// A plain document of text lines. It only names its Chinese font; whoever shows it brings one.

const LINES = 44
/** Latin letters in a line; Chinese ones take the room of two. */
const LETTERS = 82
const hex = (text: string) => Buffer.from(text, 'utf16le').swap16().toString('hex')

/** A long line goes on in the next one; words stay whole where they can. */
function* broken(line: string) {
  let [part, letters] = ['', 0]
  for (const [piece] of line.matchAll(/[!-~]{1,40}|./gu)) {
    const wide = piece.length * (piece > '~' ? 2 : 1)
    if (letters + wide > LETTERS) {
      yield part
      ;[part, letters] = ['', 0]
    }
    part += piece
    letters += wide
  }
  yield part
}

export function pdf(texts: string[]) {
  const lines = texts.flatMap(text => [...broken(text)])
  const sheets = Array.from({ length: Math.ceil(lines.length / LINES) || 1 }, (_, i) => lines.slice(i * LINES, (i + 1) * LINES))
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${sheets.length}/Kids[${sheets.map((_, i) => `${6 + 2 * i} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UTF16-H/DescendantFonts[4 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 4>>/FontDescriptor 5 0 R/DW 1000/W[1 95 500]>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 6/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
    ...sheets.flatMap((sheet, i) => {
      const text = `BT /F 12 Tf 17 TL 50 790 Td ${sheet.map(line => `<${hex(line)}> Tj T*`).join('\n')} ET`
      return [
        `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font<</F 3 0 R>>>>/Contents ${7 + 2 * i} 0 R>>`,
        `<</Length ${text.length}>>stream\n${text}\nendstream\n`,
      ]
    }),
  ]
  let file = '%PDF-1.4\n'
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj${object}endobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  return Buffer.from(`${file}xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`, 'latin1')
}
