#include "server/store/Secrets.h"

#include "platform/base/Bytes.h"
#include "platform/base/Text.h"
#include "platform/data/Digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace quenbrook::server {

namespace {

constexpr std::string_view TYPED_SIGNS = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
constexpr size_t TYPED_GROUP = 4;

}

std::string newSecret()
{
    uint8_t bytes[16];
    if (RAND_bytes(bytes, sizeof bytes) != 1)
        throw std::runtime_error("this system offers no random bytes");
    return Digest::digitsOf(bytes);
}

std::string newTypedSecret()
{
    uint8_t bytes[2 * TYPED_GROUP];
    if (RAND_bytes(bytes, sizeof bytes) != 1)
        throw std::runtime_error("this system offers no random bytes");
    std::string signs;
    for (uint8_t byte : bytes)
        signs += TYPED_SIGNS[byte % TYPED_SIGNS.size()];
    return asTypedSecret(signs);
}

std::string asTypedSecret(std::string_view typed)
{
    std::string signs = upper(typed);
    std::erase_if(signs, [](char sign) { return sign == ' ' || sign == '-'; });
    if (signs.size() > TYPED_GROUP)
        signs.insert(TYPED_GROUP, "-");
    return signs;
}

std::string hashOfSecret(std::string_view secret)
{
    uint8_t sum[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(secret.data(), secret.size(), sum, &size, EVP_sha256(), nullptr))
        throw std::runtime_error("this system offers no SHA-256");
    return Digest::digitsOf({sum, size});
}

}
