/*
 * Turns a map of texts into one encrypted run of bytes and back. seal packs the entries and writes
 * mark, nonce, ciphertext and tag in this order; unseal checks mark and length, decrypts, and
 * unpacks last, so changed bytes are refused before they are parsed. Both sides have to agree on
 * layout and sizes.
 */
#include "device/SealedEntries.h"

#include <sodium.h>

#include <cstdint>

namespace korvadia {

namespace {

constexpr std::string_view MARK = "KVS1";
constexpr std::size_t NONCE = crypto_aead_xchacha20poly1305_ietf_NPUBBYTES;
constexpr std::size_t TAG = crypto_aead_xchacha20poly1305_ietf_ABYTES;
static_assert(crypto_aead_xchacha20poly1305_ietf_KEYBYTES == std::tuple_size_v<SealKey>);

const unsigned char* asBytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* asBytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// The length goes first as four bytes, the lowest first on any machine: "ab" becomes 2, 0, 0, 0,
// 'a', 'b'.
void appendText(std::string& packed, std::string_view text) {
    for (int shift = 0; shift < 32; shift += 8) packed += static_cast<char>(text.size() >> shift);
    packed += text;
}

std::string_view takeText(std::string_view& packed) {
    if (packed.size() < 4) throw DamagedStoreError("The encrypted store ends too early");
    std::uint32_t size = 0;
    for (int i = 0; i < 4; ++i) size |= std::uint32_t{static_cast<unsigned char>(packed[i])} << 8 * i;
    packed.remove_prefix(4);
    if (packed.size() < size) throw DamagedStoreError("The encrypted store ends too early");
    const auto text = packed.substr(0, size);
    packed.remove_prefix(size);
    return text;
}

}  // namespace

std::string packEntries(const Entries& entries) {
    std::string packed;
    for (const auto& [key, value] : entries) {
        appendText(packed, key);
        appendText(packed, value);
    }
    return packed;
}

Entries unpackEntries(std::string_view packed) {
    Entries entries;
    while (!packed.empty()) {
        const std::string key(takeText(packed));
        // A key with no value behind it throws here; of equal keys the last one wins.
        entries[key] = takeText(packed);
    }
    return entries;
}

std::string seal(const Entries& entries, const SealKey& key) {
    const std::string packed = packEntries(entries);
    std::string file(MARK);
    file.resize(MARK.size() + NONCE + packed.size() + TAG);
    unsigned char* const nonce = asBytes(file) + MARK.size();
    // A fresh nonce for each call lets one key seal many times; it needs no secrecy and travels in
    // the file.
    randombytes_buf(nonce, NONCE);
    // The mark is authenticated though not encrypted. The tag lands behind the ciphertext, so even
    // an empty map gives 4 + 24 + 16 = 44 bytes.
    crypto_aead_xchacha20poly1305_ietf_encrypt(nonce + NONCE, nullptr, asBytes(std::string_view(packed)), packed.size(),
                                               asBytes(MARK), MARK.size(), nullptr, nonce, key.data());
    return file;
}

Entries unseal(std::string_view file, const SealKey& key) {
    // The length check also keeps `sealed.size() - TAG` below from wrapping round zero.
    if (!file.starts_with(MARK) || file.size() < MARK.size() + NONCE + TAG)
        throw DamagedStoreError("The encrypted store is not one");
    const auto nonce = file.substr(MARK.size(), NONCE);
    const auto sealed = file.substr(MARK.size() + NONCE);
    std::string packed(sealed.size() - TAG, '\0');
    if (crypto_aead_xchacha20poly1305_ietf_decrypt(asBytes(packed), nullptr, nullptr, asBytes(sealed), sealed.size(),
                                                   asBytes(MARK), MARK.size(), asBytes(nonce), key.data()) != 0)
        throw DamagedStoreError("The encrypted store is damaged or has another key");
    return unpackEntries(packed);
}

SealKey makeSealKey() {
    SealKey key;
    // sodium_init gives 1 when it has run before, so only a negative result is a failure.
    if (sodium_init() < 0) throw StoreError("There is no good randomness");
    randombytes_buf(key.data(), key.size());
    return key;
}

}  // namespace korvadia
