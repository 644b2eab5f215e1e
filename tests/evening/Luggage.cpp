#include "Luggage.h"

#include <QDataStream>
#include <QDir>
#include <QFile>
#include <QPainter>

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

static QImage picture(const QSize& size)
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.setPen(QPen(Qt::red, size.width() / 40.0));
    painter.drawEllipse(image.rect().adjusted(40, 40, -40, -40));
    painter.drawText(image.rect(), Qt::AlignCenter, "Evening");
    return image;
}

static void writeBytes(const QString& path, const QByteArray& bytes)
{
    QFile file(path);
    file.open(QIODevice::WriteOnly);
    file.write(bytes);
}

QStringList packFiles(const QString& folder)
{
    const QDir files(folder + "/files");
    QDir().mkpath(files.path());
    writeTrack(folder + MusicFile);

    const QString sources = CONTENT_SOURCES;
    QFile::copy(sources + "/svg/test/quarrix-red.svg", files.filePath("logo.svg"));
    QFile::copy(sources + "/ild/settings/ILDA Test Pattern.ild", files.filePath("pattern.ild"));
    QFile::copy(folder + MusicFile, files.filePath("song.wav"));
    for (const char* type : {"png", "jpg", "bmp"})
        picture({600, 400}).save(files.filePath(QString("picture.") + type));
    picture({6000, 4000}).save(files.filePath("large.jpg"));
    writeBytes(files.filePath("empty.png"), {});
    for (const char* type : {"svg", "ild", "jpg", "png", "wav", "mid", "zqh"})
        writeBytes(files.filePath(QString("damaged.") + type), "ILDA, <svg>, RIFF or none of them");

    QStringList paths{files.path(), files.filePath("gone.svg")};
    for (const QFileInfo& file : files.entryInfoList(QDir::Files))
        paths.append(file.filePath());
    return paths;
}
