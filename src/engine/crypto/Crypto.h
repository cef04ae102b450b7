#pragma once

#include "engine/base/Bytes.h"

#include <optional>
#include <string>
#include <string_view>

// Safe on any thread. A key or a vector of the wrong length is misuse and throws.
namespace Trellis::Crypto
{

Bytes RandomBytes(size_t count);

Bytes Sha256(ByteSpan);
Bytes Sha512(ByteSpan);
Bytes HmacSha256(ByteSpan key, ByteSpan message);
Bytes Pbkdf2Sha1(ByteSpan password, ByteSpan salt, int iterations, size_t length);

enum class Padding
{
    Pkcs7,
    Zeros, // Fills the last block, and stays in the deciphered bytes.
};

// The key has 16 or 32 bytes, the vector 16. Deciphering gives nothing for a broken length or padding, and notices no other change.
Bytes EncryptAesCbc(ByteSpan plain, ByteSpan key, ByteSpan vector, Padding);
std::optional<Bytes> DecryptAesCbc(ByteSpan cipherText, ByteSpan key, ByteSpan vector, Padding);

// AES-256-GCM with a fresh nonce. Unsealing gives nothing for another key or after any change.
Bytes Seal(ByteSpan plain, ByteSpan key);
std::optional<Bytes> Unseal(ByteSpan sealed, ByteSpan key);

// In lower case.
std::string ToHex(ByteSpan);

std::string ToBase64(ByteSpan);

// White space is skipped. Nothing for any other text that is not padded Base64.
std::optional<Bytes> FromBase64(std::string_view);

}
