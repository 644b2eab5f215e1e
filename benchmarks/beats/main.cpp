#include "AudioBlock.h"
#include "AudioDecoder.h"
#include "zqBeatDetector.h"
#include "zqBeatSense.h"
#include "zqMusicManager.h"
#include "zqSoundData.h"

#include <QObject>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <string>
#include <vector>

/// What the music manager makes of a piece, on the piece's own clock.
struct Hearing
{
    std::vector<float> tempos; ///< bpm, by block
    std::vector<double> beats; ///< seconds
};

/// Hands over a piece block by block.
template <typename Listener> static void play(AudioDecoder& decoder, Listener listen)
{
    constexpr int Hop = AudioBlock::HopFrames;
    const auto sound = std::make_shared<zqSoundData>();
    AudioBlock block;
    while (true) {
        std::copy(block.samples.begin() + 2 * Hop, block.samples.end(), block.samples.begin());
        if (decoder.read(&block.samples[2 * Hop], Hop) < Hop)
            return;
        sound->Update(block);
        listen(sound);
    }
}

static Hearing hear(AudioDecoder& decoder)
{
    Hearing hearing;
    zqMusicManager music;
    QObject::connect(music.beatDetector(), &zqBeatDetector::beatDetected,
        [&] { hearing.beats.push_back(double(hearing.tempos.size() + 1) / AudioBlock::BlocksPerSecond); });
    play(decoder, [&](const std::shared_ptr<zqSoundData>& sound) {
        music.updateWith(sound, 1.0f / AudioBlock::BlocksPerSecond);
        hearing.tempos.push_back(music.bestBpm());
    });
    return hearing;
}

/// What the beat is told from, for those who learn it: a row of floats each block.
static void writeLevels(AudioDecoder& decoder)
{
    play(decoder, [](const std::shared_ptr<zqSoundData>& sound) {
        const zqBeatSense::Levels levels = zqBeatSense::levels(*sound);
        std::fwrite(levels.data(), sizeof(float), levels.size(), stdout);
    });
}

static float median(std::vector<float> values)
{
    const auto middle = values.begin() + long(values.size() / 2);
    std::nth_element(values.begin(), middle, values.end());
    return *middle;
}

/// Until the tempo was first heard for three seconds on end; half and double tempos count.
static double secondsTo(float bpm, const std::vector<float>& tempos)
{
    constexpr int Enough = 3 * AudioBlock::BlocksPerSecond;
    int heard = 0;
    for (size_t i = 0; i < tempos.size(); ++i) {
        const float octaves = std::log2(tempos[i] / bpm);
        heard = std::abs(octaves - std::round(octaves)) < 0.06f ? heard + 1 : 0;
        if (heard == Enough)
            return double(int(i) + 1 - Enough) / AudioBlock::BlocksPerSecond;
    }
    return double(tempos.size()) / AudioBlock::BlocksPerSecond;
}

int main(int count, char** files)
{
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString&) {});
    if (count == 3 && std::string(files[1]) == "--levels") {
        AudioDecoder decoder;
        if (!decoder.open(files[2]))
            return 1;
        writeLevels(decoder);
        return 0;
    }
    int unread = 0;
    for (int i = 1; i < count; ++i) {
        AudioDecoder decoder;
        const Hearing hearing = decoder.open(files[i]) ? hear(decoder) : Hearing();
        if (hearing.tempos.empty()) {
            std::fprintf(stderr, "%s: no music\n", files[i]);
            ++unread;
            continue;
        }
        const float bpm = median(hearing.tempos);
        std::printf("%s: %.1f bpm after %.1f s, %zu beats\n", files[i], double(bpm), secondsTo(bpm, hearing.tempos),
            hearing.beats.size());
        for (const double beat : hearing.beats)
            std::printf("%.3f\n", beat);
    }
    return unread > 0;
}
