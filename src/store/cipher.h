// The form of the children's files: AES with the build's key, then Base64.
#pragma once
#include <optional>
#include <string>
#include <string_view>

struct Cipher {
    static std::string enciphered(std::string_view text);
    // A text that isn't Base64 was never enciphered and comes back as it is; none: it is damaged or of another key.
    static std::optional<std::string> deciphered(std::string_view text);
};
