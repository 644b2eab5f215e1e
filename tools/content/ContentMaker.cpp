#include "ContentMaker.h"

#include "ShowScript.h"
#include "zqFramekitHelper.h"
#include "zqPathWalk.h"
#include "zqSimpleCrypt.h"
#include "zqSvgReader.h"

#include <QDir>
#include <QFileInfo>
#include <QSettings>

#include <algorithm>
#include <iostream>

static const QString SettingsName = QStringLiteral("animation.ini");
static constexpr int DarkPointsPerEnd = 2;
static constexpr float GradientStep = 0.06f; ///< longest one along paths whose colour changes

static bool fail(const char* message, const QString& path)
{
    std::cerr << message << ": " << path.toStdString() << std::endl;
    return false;
}

/// What a name says that the file holds, ".zqs" aside.
static QString kindOf(const QString& path)
{
    const QString name = zqSimpleCrypt::isEnciphered(path) ? path.left(path.lastIndexOf('.')) : path;
    return QFileInfo(name).suffix().toLower();
}

/// "show.ild.lua" draws "show.ild".
static QString targetName(const QString& source)
{
    return ShowScript::isScript(source) ? QFileInfo(source).completeBaseName() : QFileInfo(source).fileName();
}

/// Kinds that drawings and animations can be turned into.
static bool isMade(const QString& kind)
{
    return kind == "zqva4" || kind == "ild";
}

static zqAnimationSequenceBezier readAnimation(const QString& source, const QString& song)
{
    zqAnimationSequenceBezier animation;
    if (QFileInfo(source).isDir()) {
        animation.loadDir(source, {}, -1, true);
        const QSettings settings(source + "/" + SettingsName, QSettings::IniFormat);
        animation.fps = settings.value("fps", animation.fps).toFloat();
        animation.bpm = settings.value("bpm", animation.bpm).toFloat();
    } else if (ShowScript::isScript(source)) {
        animation = ShowScript::play(source, song);
    } else if (zqAnimationSequenceBezier::isValid(source)) {
        animation.load(source);
    } else {
        animation.setFrames({zqSvgReader::loadSvg(source, zqSvgReader::FitPage, -1, false).data()});
    }
    return animation;
}

static framekit::Frame laserFrame(const zqAnimationSequenceBezier::Frame& paths)
{
    framekit::Frame frame;
    for (const zqBezierPath& path : paths) {
        const bool hasOneColor = path.gradient().stops().size() < 2;
        bool isLit = false;
        walkPath(path, hasOneColor ? 0 : GradientStep, [&](const zqVec2& p, float) {
            const unsigned color = path.colorAt(p);
            frame.points.push_back(
                {p.x, p.y, uint8_t(color >> 16), uint8_t(color >> 8), uint8_t(color), uint8_t(isLit ? 255 : 0)});
            isLit = true;
        });
    }
    framekit::optimize(frame, DarkPointsPerEnd);
    return frame;
}

static QByteArray laserFile(const zqAnimationSequenceBezier& animation)
{
    std::vector<framekit::Frame> frames;
    for (const auto& paths : animation.frames())
        frames.push_back(laserFrame(paths));
    const std::vector<uint8_t> bytes = framekit::ILDA::write(frames);
    return QByteArray(reinterpret_cast<const char*>(bytes.data()), int(bytes.size()));
}

/// A page of 200 by 200.
static QByteArray svgFile(const zqAnimationSequenceBezier::Frame& paths)
{
    const auto pair = [](const zqVec2& p) {
        return QString("%1 %2").arg(double(100 + 100 * p.x), 0, 'f', 2).arg(double(100 - 100 * p.y), 0, 'f', 2);
    };
    const auto colour = [](unsigned packed) {
        return QString("#%1").arg(packed, 6, 16, QChar('0'));
    };
    QString svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 200 200' fill='none'>\n";
    int number = 0;
    for (const zqBezierPath& path : paths) {
        QString paint = colour(path.color());
        const zqGradient& gradient = path.gradient();
        if (gradient.stops().size() > 1) {
            const QStringList from = pair(gradient.start()).split(' ');
            const QStringList to = pair(gradient.end()).split(' ');
            svg += QString("<linearGradient id='c%1' gradientUnits='userSpaceOnUse' x1='%2' y1='%3' x2='%4' y2='%5'>")
                       .arg(QString::number(++number), from[0], from[1], to[0], to[1]);
            for (const zqGradient::Stop& stop : gradient.stops())
                svg += QString("<stop offset='%1' stop-color='%2'/>").arg(double(stop.offset)).arg(colour(stop.color));
            svg += "</linearGradient>\n";
            paint = QString("url(#c%1)").arg(number);
        }
        svg += QString("<path stroke='%1' d='M%2").arg(paint, pair(path.data().front().start()));
        for (const zqBezierCurve& curve : path.data())
            svg += "C" + pair(curve.control1()) + " " + pair(curve.control2()) + " " + pair(curve.end());
        svg += "'/>\n";
    }
    return svg.toUtf8() + "</svg>\n";
}

static bool write(const zqAnimationSequenceBezier& animation, const QString& target)
{
    const QString kind = kindOf(target);
    if (kind == "ild") {
        const QByteArray bytes = laserFile(animation);
        return !bytes.isEmpty() && zqSimpleCrypt::instance()->writeFile(target, bytes);
    }
    if (kind == "svg")
        return zqSimpleCrypt::instance()->writeFile(target, svgFile(animation.frames().front()));
    return animation.save4(target);
}

bool ContentMaker::makeFile(const QString& source, const QString& target) const
{
    const QString kind = kindOf(target);
    const bool isSameKind = kind == kindOf(source) && QFileInfo(source).isFile();
    bool isWritten = false;
    if (!ShowScript::isScript(source) && (!isMade(kind) || isSameKind)) {
        const QByteArray bytes = zqSimpleCrypt::instance()->readFile(source);
        if (bytes.isEmpty())
            return fail("Nothing to read", source);
        isWritten = zqSimpleCrypt::instance()->writeFile(target, bytes);
    } else {
        const zqAnimationSequenceBezier animation = readAnimation(source, song);
        const auto& frames = animation.frames();
        if (std::all_of(frames.begin(), frames.end(), [](const auto& paths) { return paths.empty(); }))
            return fail("No drawings", source);
        isWritten = write(animation, target);
    }
    return isWritten || fail("Can't write", target);
}

bool ContentMaker::makeTree(const QString& source, const QString& target) const
{
    if (!QDir().mkpath(target))
        return fail("Can't create the folder", target);
    QStringList made;
    for (const QFileInfo& entry : QDir(source).entryInfoList(QDir::Files | QDir::Dirs | QDir::NoDotAndDotDot)) {
        QString path = target + "/" + targetName(entry.fileName());
        const bool isFolder = entry.isDir() && !isMade(kindOf(path));
        if (!isFolder && isEnciphering && !zqSimpleCrypt::isEnciphered(path))
            path += ".zqs";
        if (!(isFolder ? makeTree(entry.filePath(), path) : makeFile(entry.filePath(), path)))
            return false;
        made.append(QFileInfo(path).fileName());
    }
    for (const QString& name : isTidying ? QDir(target).entryList(QDir::Files) : QStringList())
        if (!made.contains(name) && !QFile::remove(target + "/" + name))
            return fail("Can't remove", target + "/" + name);
    return true;
}

bool ContentMaker::make(const QString& source, const QString& target) const
{
    if (!QFileInfo::exists(source))
        return fail("There is no such source", source);
    if (QFileInfo(source).isDir() && !isMade(kindOf(target)))
        return makeTree(source, target);
    return QDir().mkpath(QFileInfo(target).path()) && makeFile(source, target);
}
