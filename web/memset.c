// Pictures are cleared again and again. The C library does it bit by bit, the processor has an instruction for it.
#include <stddef.h>

void* memset(void* to, int value, size_t count) {
    if (count >= 64) return __builtin_memset(to, value, count);
    for (volatile unsigned char* at = to; count > 0; --count) *at++ = (unsigned char)value;
    return to;
}
