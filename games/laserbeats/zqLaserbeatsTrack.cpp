#include "zqLaserbeatsTrack.h"

#include "zqCore.h"

#include <QFile>
#include <QStringList>

static QString pathOf(const zqLaserbeatsSong& song, const char* ending)
{
    const zqCore* core = zqCore::instance();
    return (core ? core->resourceDir() : QString()) + "/sound/laserbeats/" + song.title + ending;
}

/// "28.05,30.675;108,110" becomes two pairs; an entry without its second number is left out.
static zqLaserbeatsNotes::Pairs readPairs(const QString& text)
{
    zqLaserbeatsNotes::Pairs pairs;
    for (const QString& entry : text.split(';')) {
        const QStringList fields = entry.split(',');
        if (fields.size() >= 2)
            pairs.emplace_back(fields[0].toFloat(), fields[1].toFloat());
    }
    return pairs;
}

zqLaserbeatsNotes zqLaserbeatsNotes::load(const zqLaserbeatsSong& song)
{
    zqLaserbeatsNotes notes;
    QFile file(pathOf(song, ".beats"));
    if (!file.open(QIODevice::ReadOnly))
        return notes;
    while (!file.atEnd()) {
        const QString line = QString::fromUtf8(file.readLine()).trimmed();
        const QString name = line.section(' ', 0, 0);
        const Pairs pairs = readPairs(line.section(' ', 1));
        if (name == "beats")
            for (const auto& [type, beat] : pairs)
                notes.beats.emplace_back(TYPE(int(type)), beat);
        else if (name == "holds")
            notes.holds = pairs;
        else if (name == "offsets")
            notes.offsets = pairs;
        else if (name == "moments")
            notes.moments = pairs;
    }
    return notes;
}

QString laserbeatsMusicFile(const zqLaserbeatsSong& song)
{
    return pathOf(song, ".mp3");
}
