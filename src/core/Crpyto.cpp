/*
 * Enciphers text to Base64 and back with a key cut from the password. Both directions use that key
 * as the initialization vector too, so they must stay alike for old texts to remain readable.
 */
#include "core/Crpyto.h"

#include "engine/crypto/Crypto.h"

#include <algorithm>
#include <stdexcept>

namespace Corvelle
{

namespace
{

// The result points into the password's own memory. Of 20 characters the last four are ignored.
ByteSpan KeyOf(std::string_view password)
{
    constexpr size_t keySize = 16;
    auto const key = AsBytes(password.substr(0, keySize));
    if (key.size() < keySize || std::ranges::any_of(key, [](uint8_t byte) { return byte > 127; }))
        throw std::invalid_argument("the password must start with 16 ASCII characters");
    return key;
}

}

std::string Crpyto::Encrypt(std::string_view password, std::string_view data)
{
    if (password.empty())
        return {};
    auto const key = KeyOf(password);
    return Crypto::ToBase64(Crypto::EncryptAesCbc(AsBytes(data), key, key, Crypto::Padding::Pkcs7));
}

std::string Crpyto::Decrypt(std::string_view password, std::string_view encrypt)
{
    if (password.empty())
        return {};
    auto const key = KeyOf(password);
    auto const cipherText = Crypto::FromBase64(encrypt);
    // Broken Base64 and a failed deciphering both end in the exception below.
    auto const plain = cipherText ? Crypto::DecryptAesCbc(*cipherText, key, key, Crypto::Padding::Pkcs7) : std::nullopt;
    if (!plain)
        throw std::invalid_argument("the text was not enciphered with this password");
    return std::string(AsText(*plain));
}

}
