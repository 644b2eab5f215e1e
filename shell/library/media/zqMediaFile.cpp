#include "zqMediaFile.h"

#include "zqAnimationVisualizer.h"
#include "zqIldaVisualizer.h"
#include "zqProjectionVisualizer.h"
#include "zqSimpleCrypt.h"
#include "zqSvgVisualizer.h"
#include "zqVisionVisualizer.h"

#include <QDir>
#include <QFileInfo>

static constexpr struct
{
    const char* ending;
    zqMediaFile::Kind kind;
} Endings[] = {
    {".svg", zqMediaFile::Svg},
    {".ild", zqMediaFile::Ilda},
    {".zqva2", zqMediaFile::Animation},
    {".zqva4", zqMediaFile::Animation},
    {".zqdr1", zqMediaFile::Drawing},
    {".jpg", zqMediaFile::Picture},
    {".jpeg", zqMediaFile::Picture},
    {".png", zqMediaFile::Picture},
    {".bmp", zqMediaFile::Picture},
};

static QString withoutCipherEnding(const QString& path)
{
    return zqSimpleCrypt::isEnciphered(path) ? path.left(path.lastIndexOf('.')) : path;
}

zqMediaFile::Kind zqMediaFile::kindOf(const QString& path)
{
    const QString plain = withoutCipherEnding(path);
    for (const auto& [ending, kind] : Endings)
        if (plain.endsWith(QLatin1String(ending), Qt::CaseInsensitive))
            return kind;
    return Picture;
}

QStringList zqMediaFile::patterns(Kind kind)
{
    QStringList patterns;
    for (const auto& [ending, endingKind] : Endings) {
        if (endingKind != kind)
            continue;
        patterns << "*" + QString(ending);
        if (kind != Picture && kind != Drawing)
            patterns << "*" + QString(ending) + ".zqs";
    }
    return patterns;
}

QStringList zqMediaFile::filesIn(const QString& folder, Kind kind)
{
    QStringList paths;
    // What a Mac adds to each file on a foreign disk bears its ending, too.
    for (const QFileInfo& file : QDir(folder).entryInfoList(patterns(kind), QDir::Files | QDir::Hidden))
        if (!file.fileName().startsWith("._"))
            paths.append(file.absoluteFilePath());
    return paths;
}

QString zqMediaFile::title(const QString& path)
{
    return QFileInfo(withoutCipherEnding(path)).completeBaseName();
}

zqVisualizer* zqMediaFile::createVisualizer(const QString& path)
{
    switch (kindOf(path)) {
    case Svg:
        return new zqSvgVisualizer(path, false);
    case Ilda:
        return new zqIldaVisualizer(path);
    case Drawing:
        return new zqProjectionVisualizer(path);
    case Animation:
        return new zqAnimationVisualizer(path);
    case Picture:
        return new zqVisionVisualizer(path);
    }
    return nullptr;
}
