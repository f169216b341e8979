// RSAES-PKCS1-v1_5, which the browser's own cryptography lacks.

const EXPONENT = 65537n

/** A text closed with a public key of 1024 bits, in 256 hexadecimal digits; nothing for one that doesn't fit into a block. */
export function encrypt(text: string, key: string) {
  const bytes = new TextEncoder().encode(text)
  const fill = 128 - 3 - bytes.length
  if (fill < 8) return
  const random = Array.from(crypto.getRandomValues(new Uint8Array(fill)), byte => byte % 255 + 1)
  const block = [0, 2, ...random, 0, ...bytes].map(byte => byte.toString(16).padStart(2, '0')).join('')
  return power(BigInt(`0x${block}`), EXPONENT, BigInt(`0x${key}`)).toString(16).padStart(256, '0')
}

function power(base: bigint, exponent: bigint, modulus: bigint) {
  let result = 1n
  for (; exponent; exponent >>= 1n, base = base * base % modulus) if (exponent & 1n) result = result * base % modulus
  return result
}
