#include "zqMidiParser.h"

#include <algorithm>

static constexpr unsigned char FirstStatus = 0x80;
static constexpr unsigned char SystemExclusive = 0xF0;
static constexpr unsigned char EndOfExclusive = 0xF7;

/// Bytes of a message, its status among them.
static size_t messageLength(unsigned char status)
{
    if (status < 0xC0)
        return 3;
    if (status < 0xE0)
        return 2;
    if (status < 0xF0)
        return 3;
    switch (status) {
    case 0xF1:
    case 0xF3:
        return 2;
    case 0xF2:
        return 3;
    default:
        return 1;
    }
}

bool zqMidiParser::next(const unsigned char* bytes, size_t length, size_t& at, Message& message)
{
    while (at < length) {
        if (m_isInSystemExclusive) {
            const unsigned char* end = std::find(bytes + at, bytes + length, EndOfExclusive);
            m_isInSystemExclusive = end == bytes + length;
            at = end - bytes + 1;
            continue;
        }

        const unsigned char status = bytes[at];
        if (status < FirstStatus || status == SystemExclusive) {
            m_isInSystemExclusive = status == SystemExclusive;
            ++at;
            continue;
        }

        const size_t size = messageLength(status);
        if (at + size > length)
            return false;
        message.status = status;
        message.data1 = size > 1 ? bytes[at + 1] : 0;
        message.data2 = size > 2 ? bytes[at + 2] : 0;
        at += size;
        return true;
    }
    return false;
}
