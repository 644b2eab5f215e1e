#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <QStringList>

#include <memory>
#include <vector>

class zqMultipleProjectorsSetup;
class zqVisualizer;

/// Calibration pictures for the lasers, shown while the settings are open. The choice holds until the program ends.
class zqTestPatternsSetup : public zqPropertyObject
{
    Q_OBJECT
    /// Whether the settings are on show.
    ZQ_PROPERTY(bool, isActive, false)
    ZQ_READONLY_PROPERTY(QStringList, testModeList, {})
    /// Row of the list; 0 is none.
    ZQ_PROPERTY(int, currentTestVisualizer, 0)
public:
    zqTestPatternsSetup(const zqMultipleProjectorsSetup* projectors, QObject* parent);
    ~zqTestPatternsSetup() override;

    /// Whether a pattern is chosen and the settings are open.
    bool isShown() const { return m_isActive && visualizer(m_currentTestVisualizer); }

private:
    void initTestModes(const zqMultipleProjectorsSetup* projectors);
    void add(const QString& title, zqVisualizer* visualizer);
    /// Null for none and for rows that don't exist.
    zqVisualizer* visualizer(int index) const;
    void applyVis(int index);
    void onActiveChanged(bool isActive);

    std::vector<std::unique_ptr<zqVisualizer>> m_visualizers;
};
