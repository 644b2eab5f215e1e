#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

#include <QStringList>

class zqFontSupport;
class zqSvgFontManager;

/// The user's choice of font and style for a page that draws text, kept in the settings and handed to the renderers.
class zqFontControl : public zqStoredObject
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
    Q_PROPERTY(int min_currentStyleIndex MEMBER First CONSTANT)
    Q_PROPERTY(int max_currentStyleIndex READ lastStyleIndex CONSTANT)
    ZQ_READONLY_PROPERTY(QStringList, fontList, {})
    ZQ_PROPERTY(int, currentFontIndex, 0)
    Q_PROPERTY(int min_currentFontIndex MEMBER First CONSTANT)
    Q_PROPERTY(int max_currentFontIndex READ lastFontIndex CONSTANT)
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
    void reset();
    /// Autoplay's choice, which leaves the user's own in the settings.
    void randomizeFontWithSize();
    /// Brings the user's own choice back.
    void restoreChoice() { restoreStored(); }

private:
    static constexpr int First = 0;
    int lastStyleIndex() const { return m_styleList.size() - 1; }
    int lastFontIndex() const { return m_fontList.size() - 1; }
    void storeChoice(const QString& prefix);
    int defaultFontIndex() const;
    void applyStyle(zqFontSupport* support, int style) const;

    bool isStoring() const override { return !m_isRandomizing; }

    Modes m_mode;
    bool m_isRandomizing = false;
    const zqSvgFontManager* m_fonts;
};
