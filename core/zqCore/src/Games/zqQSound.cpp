#include "zqQSound.h"

#include "AudioDecoder.h"

#include <QFileInfo>

#include <array>

/// Of a missing file, so that it is looked for once.
static const std::vector<float> NoSound{0, 0};

static std::vector<float> readSound(const QString& path)
{
    std::vector<float> samples;
    AudioDecoder file;
    if (!file.open(path.toStdString()))
        return samples;
    std::array<float, 8192> part;
    while (const int frames = file.read(part.data(), int(part.size() / 2)))
        samples.insert(samples.end(), part.begin(), part.begin() + 2 * frames);
    return samples;
}

zqQSound::zqQSound(const QString& path)
    : m_path(path)
{
}

void zqQSound::play()
{
    const auto start
        = [path = m_path, sound = m_sound, loops = m_loops.load(), isOverlapping = m_isOverlapping.load()] {
              if (sound->samples.empty() && !QFileInfo::exists(path)) {
                  qWarning("There is no sound %s", qPrintable(path));
                  sound->samples = NoSound;
              }
              zqSoundOutput& output = zqSoundOutput::instance();
              if (!output.open() || (!isOverlapping && output.mixer().isPlaying(sound.get())))
                  return;
              if (sound->samples.empty())
                  sound->samples = readSound(path);
              output.mixer().play(sound, loops);
          };
    zqSoundOutput::instance().later(start);
}

void zqQSound::stop()
{
    zqSoundOutput::instance().later([sound = m_sound] { zqSoundOutput::instance().mixer().stop(sound.get()); });
}

bool zqQSound::isPlaying() const
{
    return zqSoundOutput::instance().mixer().isPlaying(m_sound.get());
}
