#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <QStringList>

class zqFontSupport;
class zqSvgFontManager;

/// The user's choice of font and style for a page that draws text, kept in the settings and handed to the renderers.
class zqFontControl : public zqPropertyObject
{
    Q_OBJECT
public:
    enum Mode
    {
        MODE_DEFAULT = 0,
        MODE_TICKER = 1, ///< scrolling text: speed, size and spacing count too
        MODE_NO_3D = 2 ///< no 3D styles
    };
    Q_DECLARE_FLAGS(Modes, Mode)
    Q_FLAG(Modes)

    ZQ_READONLY_PROPERTY(bool, isActive, true)
    Q_PROPERTY(Modes mode READ mode CONSTANT)
    ZQ_READONLY_PROPERTY(QStringList, styleList, {})
    ZQ_PROPERTY(int, currentStyleIndex, 0)
    ZQ_READONLY_PROPERTY(QStringList, fontList, {})
    ZQ_PROPERTY(int, currentFontIndex, 0)
    ZQ_RANGE_PROPERTY(int, speed, 5, 0, 100)
    ZQ_RANGE_PROPERTY(float, textSize, 1, 0.5f, 5)
    ZQ_RANGE_PROPERTY(double, letterSpace, 4, 1, 10)
public:
    static void registerMetaTypes();

    /// The prefix names the settings. The stored choice comes back one turn of the event loop later.
    zqFontControl(const QString& prefix, Mode mode, QObject* parent);

    Modes mode() const { return m_mode; }
    /// Applies the choice to a renderer, now and after every change. One that is no QObject must outlive this object.
    void init(zqFontSupport* support);

public slots:
    void nextStyle();
    void previousStyle();
    void reset();
    void randomizeFont();
    void randomizeFontWithSize();

private:
    void saveChanges();
    void restore();
    int defaultFontIndex() const;
    void applyStyle(zqFontSupport* support, int style) const;

    Modes m_mode;
    QString m_prefix;
    const zqSvgFontManager* m_fonts;
};
