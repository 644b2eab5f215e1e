#pragma once

#include "zqSlider.h"

#include <QStringList>

#include <vector>

/// Every slider of the window, by its id, and those that the user has put on the control panel.
class zqSliderManager : public QObject
{
    Q_OBJECT
    /// The sliders on the control panel, in the order in which they came.
    ZQ_READONLY_PROPERTY(QStringList, manualSliderIds, {})
public:
    explicit zqSliderManager(QObject* parent = nullptr);

    /// Null when there is none.
    zqBaseSlider* findSlider(const QString& id) const;

public slots:
    /// The native side of a QML slider; it ends with the control.
    zqSlider* add(QObject* control);

    /// Puts a slider on the control panel; false when it is there already.
    bool addManual(const QString& sliderId);
    void removeManual(const QString& sliderId);
    /// Asks for the panel's sliders of the last run. The window calls it when its pages stand; a slider that is
    /// made later is asked for when it comes.
    void restoreSliders();

    /// Stops every slider that moves with the beat.
    void resetBpmLinks();

signals:
    /// The control panel shows a copy of this QML slider.
    void requestAddSlider(QObject* sliderObject);

private:
    std::vector<zqSlider*> m_sliders;
    bool m_isRestored = false;
};
