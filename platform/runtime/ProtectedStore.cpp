/*
 * Encrypts each record with AES-256-GCM under one random key and keeps the key and the records as
 * files in the same folder. A write makes the key when there is none; a read never does. Sealing
 * and opening must agree on the file's layout and on the name, which is authenticated along with
 * the record. A failed step ends as an absent record when reading and as false when writing.
 */
#include "platform/runtime/ProtectedStore.h"

#include "platform/data/Digest.h"
#include "platform/runtime/Folder.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>

namespace quenbrook {

namespace {

constexpr size_t KEY = 32;
constexpr size_t NONCE = 12;
constexpr size_t TAG = 16;
constexpr auto KEY_FILE = "protected/key";

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

Cipher newCipher()
{
    return Cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
}

std::string fileOf(std::string_view name)
{
    return "protected/" + Digest::md5(name);
}

// Nonce, encrypted record, tag. The name is sealed in, so that records can't be exchanged.
std::optional<Bytes> sealed(const Bytes& key, std::string_view name, ByteView record)
{
    // A record of 10 bytes makes a file of 12 + 10 + 16 = 38.
    Bytes result(NONCE + record.size() + TAG);
    uint8_t* body = result.data() + NONCE;
    Cipher cipher = newCipher();
    int size = 0;
    // The order is fixed: a fresh nonce, since GCM must not use one twice with the same key; the
    // name without output, as data that is only authenticated; the record; and the tag, which
    // exists only after the final step.
    bool isDone =
        RAND_bytes(result.data(), NONCE) == 1 &&
        EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key.data(), result.data()) == 1 &&
        EVP_EncryptUpdate(cipher.get(), nullptr, &size, bytesOf(name).data(),
                          static_cast<int>(name.size())) == 1 &&
        EVP_EncryptUpdate(cipher.get(), body, &size, record.data(), static_cast<int>(record.size())) == 1 &&
        EVP_EncryptFinal_ex(cipher.get(), body + size, &size) == 1 &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, TAG, body + record.size()) == 1;
    return isDone ? std::optional(result) : std::nullopt;
}

std::optional<Bytes> opened(const Bytes& key, std::string_view name, Bytes file)
{
    // With fewer than 28 bytes the subtraction below would wrap around to a huge size.
    if (file.size() < NONCE + TAG)
        return std::nullopt;
    Bytes record(file.size() - NONCE - TAG);
    Cipher cipher = newCipher();
    int size = 0;
    // The final step compares the tag, so what was decrypted before it isn't given out until it
    // succeeds. Another key, another name or a changed byte fails there.
    bool isDone =
        EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key.data(), file.data()) == 1 &&
        EVP_DecryptUpdate(cipher.get(), nullptr, &size, bytesOf(name).data(),
                          static_cast<int>(name.size())) == 1 &&
        EVP_DecryptUpdate(cipher.get(), record.data(), &size, file.data() + NONCE,
                          static_cast<int>(record.size())) == 1 &&
        EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, TAG, file.data() + NONCE + record.size()) ==
            1 &&
        EVP_DecryptFinal_ex(cipher.get(), record.data() + size, &size) == 1;
    return isDone ? std::optional(record) : std::nullopt;
}

}

std::optional<Bytes> ProtectedStore::key(bool isMadeWhenMissing) const
{
    FileContent present = storage.read(KEY_FILE);
    if (present.isPresent() && present.bytes.size() == KEY)
        return present.bytes;
    // Another key would lose all records for good.
    if (present.state == FileContent::State::Unreadable)
        return std::nullopt;
    Bytes made(KEY);
    // Stored before it is used: a record sealed with a key that wasn't kept could never be opened
    // again.
    if (!isMadeWhenMissing || RAND_bytes(made.data(), KEY) != 1 || !storage.write(KEY_FILE, made))
        return std::nullopt;
    return made;
}

std::optional<Bytes> ProtectedStore::read(std::string_view name) const
{
    std::optional<Bytes> secret = key(false);
    FileContent file = storage.read(fileOf(name));
    return secret && file.isPresent() ? opened(*secret, name, std::move(file.bytes)) : std::nullopt;
}

bool ProtectedStore::write(std::string_view name, ByteView record) const
{
    std::optional<Bytes> secret = key(true);
    std::optional<Bytes> file = secret ? sealed(*secret, name, record) : std::nullopt;
    return file && storage.write(fileOf(name), *file);
}

void ProtectedStore::remove(std::string_view name) const
{
    storage.remove(fileOf(name));
}

}
