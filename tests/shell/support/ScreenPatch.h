#pragma once

#include <QWidget>

/// Read before any test begins.
[[gnu::used]] inline const char* const neededDesktop = "800x600";

/// A window that is one coloured rectangle of the screen.
class ScreenPatch : public QWidget
{
public:
    ScreenPatch(const QRect& place, const QColor& color)
        : QWidget(nullptr, Qt::FramelessWindowHint | Qt::BypassWindowManagerHint)
    {
        setPalette(color);
        setGeometry(place);
        show();
    }
};
