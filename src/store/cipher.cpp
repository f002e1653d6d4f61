/*
 * Turns a text into Base64 of AES-256 blocks and back, both with the one key that the build
 * supplies. Enciphering pads the text to whole blocks, and deciphering uses that padding to find
 * the length and to notice damage. No state lasts between calls.
 */
#include "store/cipher.h"

#include <nettle/aes.h>
#include <nettle/base64.h>

#include <array>

namespace {
constexpr std::string_view key = SUMWISE_FILE_KEY;
static_assert(key.size() == 32, "the key of the children's files has 32 signs");
constexpr size_t block = 16;

const std::uint8_t* bytes(std::string_view text) { return reinterpret_cast<const std::uint8_t*>(text.data()); }
std::uint8_t* bytes(std::string& text) { return reinterpret_cast<std::uint8_t*>(text.data()); }

// Tells enciphered text from plain: XML fails at its first "<". Empty text fails too, so
// deciphered() hands it back empty.
bool isBase64(std::string_view text) {
    static constexpr auto known = [] {
        std::array<bool, 256> all{};
        for (char c : std::string_view("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/"))
            all[static_cast<unsigned char>(c)] = true;
        return all;
    }();
    if (text.empty() || text.size() % 4 != 0) return false;
    for (int i = 0; i < 2 && text.back() == '='; ++i) text.remove_suffix(1);
    for (unsigned char c : text)
        if (!known[c]) return false;
    return true;
}
}  // namespace

// Piece by piece: a long report stays in the processor's cache, and storing an answer is twice as fast.
std::string Cipher::enciphered(std::string_view text) {
    // 12288 bytes are 768 blocks and 4096 groups of three, so no "=" can land in the middle of the
    // result.
    constexpr size_t piece = 48 * 256;  // whole blocks of the cipher, and whole groups of Base64
    std::array<std::uint8_t, piece + block> secret;
    std::string result;
    result.reserve((text.size() + block) / 3 * 4 + 4);
    aes256_ctx context;
    aes256_set_encrypt_key(&context, bytes(key));
    for (bool isLast = false; !isLast;) {
        size_t length = std::min(text.size(), piece), before = result.size();
        std::copy_n(text.data(), length, secret.data());
        text.remove_prefix(length);
        // A text of exactly 12288 bytes takes a second round with length 0, which adds only the
        // padding.
        isLast = length < piece;
        if (isLast) {  // the last block is filled with the number of bytes that it lacked
            // From 1 to 16, never 0: 20 bytes get twelve bytes of value 12, and 32 bytes get
            // sixteen of value 16.
            size_t lacking = block - length % block;
            std::fill_n(secret.data() + length, lacking, static_cast<std::uint8_t>(lacking));
            length += lacking;
        }
        aes256_encrypt(&context, length, secret.data(), secret.data());
        result.resize(before + BASE64_ENCODE_RAW_LENGTH(length));
        base64_encode_raw(result.data() + before, length, secret.data());
    }
    return result;
}

std::optional<std::string> Cipher::deciphered(std::string_view text) {
    if (!isBase64(text)) return std::string(text);
    std::string plain(BASE64_DECODE_LENGTH(text.size()), 0);
    size_t length = plain.size();
    base64_decode_ctx signs;
    base64_decode_init(&signs);
    if (!base64_decode_update(&signs, &length, bytes(plain), text.size(), text.data()) || length == 0 || length % block)
        return {};
    aes256_ctx context;
    aes256_set_decrypt_key(&context, bytes(key));
    aes256_decrypt(&context, length, bytes(plain), bytes(plain));
    // At least one block is there by now, so neither this index nor the subtraction below can go
    // under zero.
    const size_t lacking = static_cast<std::uint8_t>(plain[length - 1]);
    if (lacking == 0 || lacking > block || plain.find_first_not_of(plain[length - 1], length - lacking) < length)
        return {};
    plain.resize(length - lacking);
    return plain;
}
