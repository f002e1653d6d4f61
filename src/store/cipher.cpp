#include "store/cipher.h"

#include <openssl/evp.h>

#include <array>
#include <memory>

namespace {
constexpr std::string_view key = SUMWISE_FILE_KEY;
static_assert(key.size() == 32, "the key of the children's files has 32 signs");
constexpr int block = 16;

auto cipher() {
    return std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)>(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
}
const unsigned char* bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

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
    constexpr size_t piece = 48 * 256;  // whole blocks of the cipher, and whole groups of Base64
    std::array<unsigned char, piece + block> secret;
    std::array<unsigned char, (piece + block) / 3 * 4 + 5> signs;
    std::string result;
    result.reserve((text.size() + block) / 3 * 4 + 4);
    auto context = cipher();
    EVP_EncryptInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, bytes(key), nullptr);
    for (bool isLast = false; !isLast;) {
        std::string_view part = text.substr(0, piece);
        text.remove_prefix(part.size());
        isLast = part.size() < piece;
        int length = 0, rest = 0;
        EVP_EncryptUpdate(context.get(), secret.data(), &length, bytes(part), static_cast<int>(part.size()));
        if (isLast) EVP_EncryptFinal_ex(context.get(), secret.data() + length, &rest);
        int written = EVP_EncodeBlock(signs.data(), secret.data(), length + rest);
        result.append(reinterpret_cast<const char*>(signs.data()), static_cast<size_t>(written));
    }
    return result;
}

std::optional<std::string> Cipher::deciphered(std::string_view text) {
    if (!isBase64(text)) return std::string(text);
    std::string secret(text.size() / 4 * 3, 0);
    int length = EVP_DecodeBlock(bytes(secret), bytes(text), static_cast<int>(text.size()));
    if (length < 0) return {};
    length -= text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    auto context = cipher();
    std::string plain(static_cast<size_t>(length) + block, 0);
    int first = 0, rest = 0;
    EVP_DecryptInit_ex(context.get(), EVP_aes_256_ecb(), nullptr, bytes(key), nullptr);
    EVP_DecryptUpdate(context.get(), bytes(plain), &first, bytes(secret), length);
    if (EVP_DecryptFinal_ex(context.get(), bytes(plain) + first, &rest) != 1) return {};
    plain.resize(static_cast<size_t>(first + rest));
    return plain;
}
