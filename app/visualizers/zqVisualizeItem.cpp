#include "zqVisualizeItem.h"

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

bool zqVisualizeItem::operator==(const zqVisualizeItem& other) const
{
    return id == other.id && name == other.name && visualizer == other.visualizer && enabled == other.enabled
        && isManuallyAdded == other.isManuallyAdded && filePath == other.filePath && duration == other.duration;
}
