#pragma once

#include <QMap>
#include <QMetaType>
#include <QString>

#include <memory>

class zqVisualizer;

/// One entry of a visualizer group. Copies share the visualizer.
class zqVisualizeItem
{
public:
    static constexpr double NoDuration = -1;

    /// An invalid entry.
    zqVisualizeItem() = default;
    /// A trailing ".svg" is cut from the name.
    zqVisualizeItem(const QString& id, const QString& name, const std::shared_ptr<zqVisualizer>& visualizer);

    bool isValid() const { return visualizer != nullptr; }
    /// Whether autoplay stays on this entry for a time of its own.
    bool hasDuration() const;
    bool operator==(const zqVisualizeItem& other) const;
    bool operator!=(const zqVisualizeItem& other) const { return !(*this == other); }

    QString id;
    QString name;
    QString sourceId; ///< of a copy in a playlist: the id in the visualizer's own group, which has its hotkey
    std::shared_ptr<zqVisualizer> visualizer;
    bool enabled = true; ///< takes part in steps
    bool ignoreInRandom = false; ///< skipped by steps even while enabled
    bool isMissing = false; ///< what it plays is out of reach, or was at the start
    bool isManuallyAdded = false; ///< the user imported it and may remove it
    QString filePath; ///< removing the entry, but not a copy, deletes this file or folder; empty for none
    QString fx; ///< the entry's own effect, empty for none
    double duration = NoDuration; ///< seconds that autoplay stays on the entry
};
Q_DECLARE_METATYPE(zqVisualizeItem)

/// Whether the user wants steps to visit the entry; the fallback while they have not said.
bool isVisualizerEnabled(const QString& id, bool fallback);

/// Wraps a new visualizer, which the entry then owns, and puts it into a map for a group to take. Without an id the
/// visualizer's name serves; an entry of the same id is replaced. Whether it is enabled comes from the settings.
void insertVisualizer(zqVisualizer* visualizer, QMap<QString, zqVisualizeItem>& map, bool isManuallyAdded = false,
    const QString& filePath = {}, const QString& id = {});
