#pragma once

#include "zqProperty.h"

#include <QByteArray>

/// Size and splitter of the main window, kept in the settings.
class zqMainWindowLogic : public QObject
{
    Q_OBJECT
    Q_PROPERTY(int minimumWidth READ minimumWidth CONSTANT)
    Q_PROPERTY(int minimumHeight READ minimumHeight CONSTANT)
    Q_PROPERTY(int defaultWidth READ defaultWidth CONSTANT)
    ZQ_PROPERTY(int, width, 920)
    ZQ_PROPERTY(int, height, 400)
    ZQ_PROPERTY(QByteArray, splitViewState, {})
public:
    explicit zqMainWindowLogic(QObject* parent);

    static constexpr int minimumWidth() { return 920; }
    static constexpr int minimumHeight() { return 400; }
    static constexpr int defaultWidth() { return 920; }

private:
    void saveChanges();
    void restore();
};
