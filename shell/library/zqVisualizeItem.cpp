#include "zqVisualizeItem.h"

#include "zqSettingsWrapper.h"
#include "zqVisualizer.h"

#include <QDebug>

static const QString InitiallyDisabledId = QStringLiteral("Oscilloscope");

zqVisualizeItem::zqVisualizeItem(
    const QString& id, const QString& name, const std::shared_ptr<zqVisualizer>& visualizer)
    : id(id)
    , name(name)
    , visualizer(visualizer)
{
    const int suffix = name.lastIndexOf(QLatin1String(".svg"));
    if (suffix >= 0 && name.endsWith(QLatin1String(".svg"), Qt::CaseInsensitive))
        this->name.truncate(suffix);
}

bool zqVisualizeItem::hasDuration() const
{
    return std::abs(float(duration - NoDuration)) > 0.005f;
}

bool zqVisualizeItem::operator==(const zqVisualizeItem& other) const
{
    return id == other.id && name == other.name && visualizer == other.visualizer && enabled == other.enabled
        && isManuallyAdded == other.isManuallyAdded && filePath == other.filePath && duration == other.duration;
}

bool isVisualizerEnabled(const QString& id, bool fallback)
{
    return appSettings()->value("visualizers/" + id + "/enabled", fallback).toBool();
}

void insertVisualizer(zqVisualizer* visualizer, QMap<QString, zqVisualizeItem>& map, bool isManuallyAdded,
    const QString& filePath, const QString& id)
{
    const QString name = visualizer->visualizerName();
    zqVisualizeItem item(id.isEmpty() ? name : id, name, std::shared_ptr<zqVisualizer>(visualizer));
    item.enabled = isVisualizerEnabled(item.id, item.id != InitiallyDisabledId);
    item.filePath = filePath;
    item.isManuallyAdded = isManuallyAdded;
    if (map.contains(item.id))
        qWarning() << "replacing visualizer" << item.id;
    map.insert(item.id, item);
}
