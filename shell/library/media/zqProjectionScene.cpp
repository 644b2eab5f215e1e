#include "zqProjectionScene.h"

#include "zqSaveFile.h"

#include <QDataStream>
#include <QDebug>
#include <QFile>

#include <cmath>

static constexpr char Tag[] = "DRAW1";
static constexpr int TagSize = 5;
/// In laser units. Lines cost by their length: a damaged number must not hold up the beam.
static constexpr double FarthestPoint = 100;

static void writeLayer(QDataStream& stream, const zqProjectionLayer& layer)
{
    stream << qint32(layer.polylines.size());
    for (const auto& polyline : layer.polylines) {
        stream << qint32(polyline.size());
        for (const OLPoint& point : polyline)
            stream << double(point.x) << double(point.y) << qint32(point.color);
    }
    stream << qint32(layer.drawingStyle) << qint32(layer.flashingStyle) << qint32(layer.reservedValue)
           << qint32(layer.colorStyle) << 0.0 << layer.highPriority;
}

/// Counts in a file can say anything: reading stops where the file ends, and what it held until there stays.
static zqProjectionLayer readLayer(QDataStream& stream)
{
    const auto isGood = [&stream] {
        return stream.status() == QDataStream::Ok;
    };
    const auto readInt = [&stream] {
        qint32 value = 0;
        stream >> value;
        return value;
    };

    zqProjectionLayer layer;
    for (int polylines = readInt(); polylines > 0 && isGood(); --polylines) {
        std::vector<OLPoint> polyline;
        for (int points = readInt(); points > 0 && isGood(); --points) {
            double x = 0, y = 0;
            stream >> x >> y;
            const auto color = uint32_t(readInt());
            if (isGood() && std::abs(x) <= FarthestPoint && std::abs(y) <= FarthestPoint)
                polyline.push_back({float(x), float(y), 0, color});
        }
        layer.polylines.push_back(std::move(polyline));
    }
    layer.drawingStyle = readInt();
    layer.flashingStyle = readInt();
    layer.reservedValue = readInt();
    layer.colorStyle = readInt();
    double reserved = 0;
    stream >> reserved >> layer.highPriority;
    return layer;
}

QByteArray zqProjectionScene::toBytes() const
{
    QByteArray bytes;
    QDataStream stream(&bytes, QIODevice::WriteOnly);
    stream.writeRawData(Tag, TagSize);
    stream << qint32(layers.size());
    for (const zqProjectionLayer& layer : layers)
        writeLayer(stream, layer);
    stream << false << false << 0.0 << 0.0 << qint32(-1);
    return bytes;
}

bool zqProjectionScene::saveFile(const QString& path) const
{
    zqSaveFile file(path);
    if (file.open(QIODevice::WriteOnly) && file.write(toBytes()) >= 0 && file.commit())
        return true;
    qDebug() << "error::zqProjectionScene::save: Qt file issue";
    qDebug() << file.errorString();
    return false;
}

bool zqProjectionScene::loadFile(const QString& path)
{
    QFile file(path);
    if (!file.exists()) {
        qDebug() << "error::zqProjectionScene::load: file does not exist" << path;
        return false;
    }
    if (!file.open(QIODevice::ReadOnly)) {
        qDebug() << "error::zqProjectionScene::load: Qt file issue";
        qDebug() << file.errorString();
        return false;
    }
    return load(file);
}

bool zqProjectionScene::load(QIODevice& source)
{
    if (source.read(TagSize) != Tag) {
        qDebug() << "error::zqProjectionScene::load: DRAW1 format incorrect";
        return false;
    }

    QDataStream stream(&source);
    qint32 count = 0;
    stream >> count;
    for (; count > 0; --count) {
        layers.push_back(readLayer(stream));
        if (stream.status() != QDataStream::Ok)
            break;
    }
    return true;
}
