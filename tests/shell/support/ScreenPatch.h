#pragma once

#include <QWidget>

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
