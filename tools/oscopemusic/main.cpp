#include "Piece.h"
#include "Riff.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <future>
#include <iomanip>
#include <iostream>

/// The mean power of the loudest block. A figure is as large as its sound is loud, next to what was heard before: at
/// full volume a piece has its size at once. The program's automatic gain starts high, so that a piece opens softly.
static constexpr double Loudness = 0.42;
static constexpr double OpeningSeconds = 3;
static constexpr double OpeningSize = 0.2;
static constexpr double ClosingSeconds = 1.5;
static constexpr double PictureMoment = 0.6235; ///< of the piece; just before a beat, whatever its length
static constexpr int BlockLength = SampleRate / 30;

static std::vector<Point> play(const Piece& piece)
{
    const double secondsPerBeat = 60 / piece.beatsPerMinute;
    std::vector<Point> wave(size_t(piece.beats * secondsPerBeat * SampleRate));
    const Beam beam = piece.start();
    for (size_t i = 0; i < wave.size(); ++i)
        wave[i] = beam({double(i) / SampleRate / secondsPerBeat, secondsPerBeat});
    return wave;
}

static void shape(std::vector<Point>& wave)
{
    double loudest = 0;
    for (size_t start = 0; start + BlockLength <= wave.size(); start += BlockLength) {
        double power = 0;
        for (size_t i = start; i < start + BlockLength; ++i)
            power += std::norm(wave[i]);
        loudest = std::max(loudest, std::sqrt(power / (2 * BlockLength)));
    }
    for (size_t i = 0; i < wave.size(); ++i) {
        const double opening = std::min(1.0, double(i) / SampleRate / OpeningSeconds);
        const double closing = std::min(1.0, double(wave.size() - 1 - i) / SampleRate / ClosingSeconds);
        wave[i] *= Loudness / loudest * (OpeningSize + (1 - OpeningSize) * opening) * closing;
    }
}

static bool save(const std::vector<Point>& wave, const std::string& path)
{
    std::vector<int16_t> samples;
    samples.reserve(2 * wave.size());
    for (const Point& point : wave)
        for (double sample : {point.real(), point.imag()})
            samples.push_back(int16_t(std::lround(32767 * std::clamp(sample, -1.0, 1.0))));
    return wavFile(2, SampleRate, samples).write(path);
}

/// The figure as a green line, to be shown beside the title.
static bool savePicture(const std::vector<Point>& wave, const std::string& path)
{
    constexpr size_t Length = SampleRate / 25;
    constexpr size_t Step = 4; // samples
    constexpr double Side = 240;
    constexpr double Inner = 96; // from the middle to the farthest point
    constexpr double LongestLine = 0.3; // of the inner part; the beam is dark on longer ones

    const auto begin = wave.begin() + long(double(wave.size()) * PictureMoment);
    double reach = 0;
    for (auto point = begin; point != begin + Length; ++point)
        reach = std::max({reach, std::abs(point->real()), std::abs(point->imag())});

    std::ofstream file(path);
    file << std::fixed << std::setprecision(1) << "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 " << Side
         << ' ' << Side << "\"><path fill=\"none\" stroke=\"#38e060\" stroke-width=\"3.5\" stroke-linejoin=\"round\" "
         << "stroke-linecap=\"round\" d=\"";
    for (size_t i = 0; i < Length; i += Step) {
        const Point point = begin[long(i)] / reach;
        const bool isJump = i == 0 || std::abs(point - begin[long(i - Step)] / reach) > LongestLine;
        file << (isJump ? 'M' : 'L') << Side / 2 + Inner * point.real() << ' ' << Side / 2 - Inner * point.imag();
    }
    file << "\"/></svg>\n";
    return bool(file.flush());
}

static bool make(const std::vector<Piece>& collection, const std::string& folder)
{
    std::filesystem::remove_all(folder); // pieces that have got another name
    std::filesystem::create_directories(folder);
    std::vector<std::future<bool>> saved;
    for (size_t i = 0; i < collection.size(); ++i)
        saved.push_back(std::async(std::launch::async, [&, i] {
            char number[8];
            std::snprintf(number, sizeof number, "%02u ", unsigned(i + 1));
            std::vector<Point> wave = play(collection[i]);
            shape(wave);
            const std::string name = folder + "/" + number + collection[i].title;
            return save(wave, name + ".wav") && savePicture(wave, name + ".svg");
        }));
    return std::all_of(saved.begin(), saved.end(), [](std::future<bool>& one) { return one.get(); });
}

int main(int argc, char** argv)
{
    if (argc != 2) {
        std::cerr << "usage: oscopemusic <folder for the collections>\n";
        return 2;
    }
    const std::string folder = argv[1];
    if (make(harmonies(), folder + "/harmonies") && make(drawings(), folder + "/drawings"))
        return 0;
    std::cerr << "Can't write to " << folder << "\n";
    return 1;
}
