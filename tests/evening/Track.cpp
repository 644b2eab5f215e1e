#include "Track.h"

#include <QDataStream>
#include <QFile>

#include <cmath>
#include <random>

static constexpr int Rate = 44100;
static constexpr int Seconds = 60;
static constexpr double BeatsPerSecond = 126 / 60.0;
static constexpr double FullCircle = 2 * M_PI;

/// What one drum stroke leaves after that many seconds.
static double fading(double seconds, double perSecond)
{
    return std::exp(-seconds * perSecond);
}

void writeTrack(const QString& path)
{
    static constexpr double BassLine[] = {55, 55, 65.4, 49};
    QFile file(path);
    if (!file.open(QIODevice::WriteOnly))
        return;
    QDataStream stream(&file);
    stream.setByteOrder(QDataStream::LittleEndian);
    const quint32 bytes = Seconds * Rate * 4;
    stream.writeRawData("RIFF", 4);
    stream << quint32(bytes + 36);
    stream.writeRawData("WAVEfmt ", 8);
    stream << quint32(16) << quint16(1) << quint16(2) << quint32(Rate) << quint32(Rate * 4) << quint16(4)
           << quint16(16);
    stream.writeRawData("data", 4);
    stream << bytes;

    std::minstd_rand random;
    std::uniform_real_distribution<double> noise(-1, 1);
    for (int i = 0; i < Seconds * Rate; i++) {
        const double time = double(i) / Rate;
        const double beat = time * BeatsPerSecond;
        const double sinceBeat = (beat - std::floor(beat)) / BeatsPerSecond;
        const double sinceOffbeat = (beat + 0.5 - std::floor(beat + 0.5)) / BeatsPerSecond;
        const bool isBreak = int(beat) / 16 % 4 == 3;
        const double drum = isBreak ? 0 : std::sin(FullCircle * (50 * sinceBeat - 8 * fading(sinceBeat, 30)));
        const double bass = std::sin(FullCircle * BassLine[int(beat) / 4 % 4] * time);
        const double lead = std::sin(FullCircle * 440 * std::pow(2, int(beat * 2) % 7 / 12.0) * time);
        const double hat = noise(random) * fading(sinceOffbeat, 40);
        const double left = 0.5 * drum * fading(sinceBeat, 12) + 0.2 * bass + 0.1 * lead + 0.1 * hat;
        const double right = left - 0.15 * lead;
        stream << qint16(left * 32000) << qint16(right * 32000);
    }
}
