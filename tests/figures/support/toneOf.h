#pragma once

#include "AudioDecoder.h"
#include "zqVec2.h"

#include <QFile>

#include <cmath>
#include <functional>
#include <vector>

/// Left and right of a piece of music, for a stage; null when the file can't be played.
inline std::function<zqVec2(double)> toneOf(const QString& path)
{
    AudioDecoder file;
    if (!file.open(QFile::encodeName(path).toStdString()))
        return {};
    std::vector<float> wave(2 * size_t(file.duration() * AudioDecoder::SampleRate));
    wave.resize(2 * size_t(file.read(wave.data(), int(wave.size() / 2))));
    return [wave = std::make_shared<const std::vector<float>>(std::move(wave))](double seconds) {
        const auto i = 2 * size_t(std::lround(seconds * AudioDecoder::SampleRate));
        return i < wave->size() ? zqVec2((*wave)[i], (*wave)[i + 1]) : zqVec2();
    };
}
