#include "server/store/Secrets.h"

#include "platform/base/Bytes.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace quenbrook::server {

namespace {

std::string digitsOf(ByteView bytes)
{
    std::string digits;
    for (uint8_t byte : bytes)
        digits += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
    return digits;
}

}

std::string newSecret()
{
    uint8_t bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1)
        throw std::runtime_error("this system offers no random bytes");
    return digitsOf(bytes);
}

std::string hashOfSecret(std::string_view secret)
{
    uint8_t sum[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(secret.data(), secret.size(), sum, &size, EVP_sha256(), nullptr))
        throw std::runtime_error("this system offers no SHA-256");
    return digitsOf({sum, size});
}

}
