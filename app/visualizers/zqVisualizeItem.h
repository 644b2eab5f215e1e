#pragma once

#include <QMetaType>
#include <QString>

#include <memory>

class zqVisualizer;

/// One entry of a visualizer group. Copies share the visualizer.
class zqVisualizeItem
{
public:
    /// An invalid entry.
    zqVisualizeItem() = default;
    /// A trailing ".svg" is cut from the name.
    zqVisualizeItem(const QString& id, const QString& name, const std::shared_ptr<zqVisualizer>& visualizer);

    bool isValid() const { return visualizer != nullptr; }
    bool operator==(const zqVisualizeItem& other) const;
    bool operator!=(const zqVisualizeItem& other) const { return !(*this == other); }

    QString id;
    QString name;
    std::shared_ptr<zqVisualizer> visualizer;
    bool enabled = true; ///< takes part in steps
    bool ignoreInRandom = false; ///< skipped by steps even while enabled
    bool isManuallyAdded = false; ///< the user imported it and may remove it
    QString filePath; ///< removing the entry deletes this file or folder; empty for built-in content
    QString fx; ///< the entry's own effect, empty for none
    double duration = -1; ///< the entry's own autoplay seconds, -1 for none
};
Q_DECLARE_METATYPE(zqVisualizeItem)
