#pragma once

#include "zqMidiNote.h"

#include <cstddef>

/// Finds notes and control changes in the bytes of a MIDI device, packet by packet.
class zqMidiParser
{
public:
    /// Calls `onNote(zqMidiNote)` and `onControl(zqMidiCCMessage)` in the order of the messages. A message that the
    /// packet's end cuts off is dropped; system-exclusive data is skipped, also across packets.
    template <typename OnNote, typename OnControl>
    void parse(const unsigned char* bytes, size_t length, OnNote onNote, OnControl onControl)
    {
        Message message;
        for (size_t at = 0; next(bytes, length, at, message);) {
            const unsigned char kind = message.status & 0xF0;
            if (kind == NoteOff || kind == NoteOn)
                onNote(zqMidiNote{
                    message.data1, message.data2, kind == NoteOn && message.data2 > 0, message.status & 0x0F});
            else if (kind == ControlChange)
                onControl(zqMidiCCMessage{message.data1, message.data2});
        }
    }
    void reset() { m_isInSystemExclusive = false; }

private:
    static constexpr unsigned char NoteOff = 0x80, NoteOn = 0x90, ControlChange = 0xB0;
    struct Message
    {
        unsigned char status = 0, data1 = 0, data2 = 0;
    };

    /// Takes the next whole message from position `at` on and moves past it; false at the packet's end.
    bool next(const unsigned char* bytes, size_t length, size_t& at, Message& message);

    bool m_isInSystemExclusive = false;
};
