// Lists the words of one of ICU's dictionaries, as gendict reads them.
#include <unicode/ucharstrie.h>

#include <cstdint>
#include <cstring>
#include <fstream>
#include <iostream>
#include <iterator>

int main(int, char** arguments) {
    std::ifstream file(arguments[1], std::ios::binary);
    const std::string all((std::istreambuf_iterator<char>(file)), {});
    std::uint16_t header = 0;
    std::memcpy(&header, all.data(), sizeof header);
    std::int32_t offset = 0;
    // The file starts with its header's length. Behind the header come offsets, the first of them
    // to the trie, counted from the header's end.
    std::memcpy(&offset, all.data() + header, sizeof offset);
    UErrorCode error = U_ZERO_ERROR;
    // A maximum length of 0 sets no limit on the words.
    icu::UCharsTrie::Iterator word(reinterpret_cast<const char16_t*>(all.data() + header + offset), 0, error);
    while (word.next(error)) {
        std::string text;
        std::cout << word.getString().toUTF8String(text) << '\t' << word.getValue() << '\n';
    }
}
