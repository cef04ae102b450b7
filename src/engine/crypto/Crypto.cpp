/*
 * Wraps OpenSSL's digests, ciphers, random bytes and Base64 in functions over byte buffers. A
 * failing library call throws through Check, while deciphering and decoding give nothing for bad
 * input. CBC and GCM share Cipher, which owns a context for one message. Seal and Unseal must
 * agree on the layout of a sealed message: 12 bytes of nonce, 16 of tag, then the ciphered bytes.
 */
#include "engine/crypto/Crypto.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>
#include <utility>

namespace Trellis::Crypto
{

namespace
{

constexpr size_t blockSize = 16;
constexpr size_t nonceSize = 12;
constexpr size_t tagSize = 16;

void Check(bool hasSucceeded)
{
    if (!hasSucceeded)
        throw std::runtime_error("the cryptography library failed");
}

// The library counts in int. The extra block leaves room for output that padding makes longer than
// the input.
int Length(size_t size)
{
    if (!std::in_range<int>(size + blockSize))
        throw std::length_error("too many bytes for the cryptography library");
    return static_cast<int>(size);
}

Bytes Digest(ByteSpan bytes, EVP_MD const* kind)
{
    Bytes digest(static_cast<size_t>(EVP_MD_get_size(kind)));
    Check(EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, kind, nullptr) == 1);
    return digest;
}

class Cipher
{
public:
    // The values are passed to EVP_CipherInit_ex, where 0 deciphers and 1 enciphers, so their
    // order matters.
    enum Direction
    {
        Decrypt,
        Encrypt,
    };

    Cipher(EVP_CIPHER const* kind, ByteSpan key, ByteSpan vector, Direction direction)
    {
        // The library takes bare pointers and reads as many bytes as the cipher needs, so a
        // shorter key or vector would be read past its end.
        if (Length(key.size()) != EVP_CIPHER_get_key_length(kind) || Length(vector.size()) != EVP_CIPHER_get_iv_length(kind))
            throw std::invalid_argument("the key or the vector has the wrong length");
        Check(m_context && EVP_CipherInit_ex(Context(), kind, nullptr, key.data(), vector.data(), direction) == 1);
    }

    EVP_CIPHER_CTX* Context() const { return m_context.get(); }

    // Call it once per Cipher, as the final step ends the message. It gives nothing for a broken
    // block length or padding, or, with GCM, for a tag that does not match.
    std::optional<Bytes> Apply(ByteSpan input) const
    {
        Bytes output(input.size() + blockSize);
        int body = 0;
        int tail = 0;
        if (EVP_CipherUpdate(Context(), output.data(), &body, input.data(), Length(input.size())) != 1
            || EVP_CipherFinal_ex(Context(), output.data() + body, &tail) != 1)
            return std::nullopt;
        // The buffer was one block larger than the input. Enciphering 5 bytes with padding writes
        // 0 in the update and 16 in the final step, so 16 remain.
        output.resize(static_cast<size_t>(body) + static_cast<size_t>(tail));
        return output;
    }

private:
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> m_context{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
};

std::optional<Bytes> ApplyAesCbc(ByteSpan input, ByteSpan key, ByteSpan vector, Padding padding, Cipher::Direction direction)
{
    // Any key that is not 16 bytes long selects AES-256, and the constructor then throws unless it
    // has 32.
    Cipher const cipher(key.size() == 16 ? EVP_aes_128_cbc() : EVP_aes_256_cbc(), key, vector, direction);
    // Without the library's padding, the final step fails unless the input fills whole blocks.
    EVP_CIPHER_CTX_set_padding(cipher.Context(), padding == Padding::Pkcs7);
    return cipher.Apply(input);
}

}

Bytes RandomBytes(size_t count)
{
    Bytes bytes(count);
    Check(RAND_bytes(bytes.data(), Length(count)) == 1);
    return bytes;
}

Bytes Sha256(ByteSpan bytes)
{
    return Digest(bytes, EVP_sha256());
}

Bytes Sha512(ByteSpan bytes)
{
    return Digest(bytes, EVP_sha512());
}

Bytes HmacSha256(ByteSpan key, ByteSpan message)
{
    Bytes code(32);
    // An empty span may hold a null pointer, so the library gets another pointer together with the
    // length 0.
    auto const* const keyData = key.empty() ? static_cast<void const*>("") : key.data();
    // HMAC returns a pointer, which is null on failure.
    Check(HMAC(EVP_sha256(), keyData, Length(key.size()), message.data(), message.size(), code.data(), nullptr));
    return code;
}

Bytes Pbkdf2Sha1(ByteSpan password, ByteSpan salt, int iterations, size_t length)
{
    Bytes key(length);
    Check(PKCS5_PBKDF2_HMAC_SHA1(reinterpret_cast<char const*>(password.data()), Length(password.size()), salt.data(), Length(salt.size()),
        iterations, Length(length), key.data()));
    return key;
}

Bytes EncryptAesCbc(ByteSpan plain, ByteSpan key, ByteSpan vector, Padding padding)
{
    Bytes input(plain.begin(), plain.end());
    // Rounds up to whole blocks: 17 bytes become 32, 16 stay 16, and none stay none.
    if (padding == Padding::Zeros)
        input.resize((input.size() + blockSize - 1) / blockSize * blockSize);
    return ApplyAesCbc(input, key, vector, padding, Cipher::Encrypt).value();
}

std::optional<Bytes> DecryptAesCbc(ByteSpan cipherText, ByteSpan key, ByteSpan vector, Padding padding)
{
    return ApplyAesCbc(cipherText, key, vector, padding, Cipher::Decrypt);
}

Bytes Seal(ByteSpan plain, ByteSpan key)
{
    // The result starts as the nonce alone, and in that form serves as the vector. The context
    // keeps its own copy, so the buffer may grow afterwards.
    auto sealed = RandomBytes(nonceSize);
    Cipher const cipher(EVP_aes_256_gcm(), key, sealed, Cipher::Encrypt);
    auto const body = cipher.Apply(plain).value();
    sealed.resize(nonceSize + tagSize);
    // The tag exists once Apply has run the final step, so it cannot be fetched earlier.
    Check(EVP_CIPHER_CTX_ctrl(cipher.Context(), EVP_CTRL_GCM_GET_TAG, tagSize, sealed.data() + nonceSize) == 1);
    sealed.insert(sealed.end(), body.begin(), body.end());
    return sealed;
}

std::optional<Bytes> Unseal(ByteSpan sealed, ByteSpan key)
{
    // Exactly 28 bytes are allowed: they are an empty message, sealed.
    if (sealed.size() < nonceSize + tagSize)
        return std::nullopt;
    Cipher const cipher(EVP_aes_256_gcm(), key, sealed.first(nonceSize), Cipher::Decrypt);
    // The control call takes a pointer to bytes that are not const, hence the copy. The tag must
    // be set before Apply, whose final step compares it.
    auto tag = ToBytes(AsText(sealed.subspan(nonceSize, tagSize)));
    Check(EVP_CIPHER_CTX_ctrl(cipher.Context(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data()) == 1);
    return cipher.Apply(sealed.subspan(nonceSize + tagSize));
}

std::string ToHex(ByteSpan bytes)
{
    return fmt::format("{:02x}", fmt::join(bytes, ""));
}

std::string ToBase64(ByteSpan bytes)
{
    // Four characters for each three bytes begun, and one for the zero that EVP_EncodeBlock adds.
    // 4 bytes need 9, and the resize then drops the zero.
    Bytes text((bytes.size() + 2) / 3 * 4 + 1);
    text.resize(static_cast<size_t>(EVP_EncodeBlock(text.data(), bytes.data(), Length(bytes.size()))));
    return std::string(AsText(text));
}

std::optional<Bytes> FromBase64(std::string_view text)
{
    std::string digits(text);
    std::erase_if(digits, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
    // What follows the last digit must be nothing, one or two equals signs. A foreign character
    // lands in that rest and fails the check.
    auto const end = std::min(digits.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/"), digits.size());
    auto const padding = std::string_view(digits).substr(end);
    if (digits.size() % 4 != 0 || !std::string_view("==").starts_with(padding))
        return std::nullopt;

    Bytes bytes(digits.size() / 4 * 3);
    if (EVP_DecodeBlock(bytes.data(), AsBytes(digits).data(), Length(digits.size())) < 0)
        return std::nullopt;
    // EVP_DecodeBlock counts padding as bytes. Four characters with two of padding give 3 bytes,
    // of which 1 is kept.
    bytes.resize(bytes.size() - padding.size());
    return bytes;
}

}
