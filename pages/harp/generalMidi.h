#pragma once

#include <QStringList>

/// The instruments of General MIDI by their program numbers, 0 to 127.
QStringList generalMidiInstruments();
