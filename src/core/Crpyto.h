#pragma once

#include "core/Namespaces.h"

#include <string>
#include <string_view>

namespace Corvelle
{

// AES-128-CBC under the first 16 characters of a password, which must be ASCII; the cipher text is Base64. An empty password gives an
// empty text, other bad input throws std::invalid_argument. Equal texts give equal cipher texts, so secrets belong in SecureStore.
namespace Crpyto
{

std::string Encrypt(std::string_view password, std::string_view data);
std::string Decrypt(std::string_view password, std::string_view encrypt);

}

}
