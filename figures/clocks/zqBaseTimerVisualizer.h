#pragma once

#include "zqClockText.h"
#include "zqFigure.h"
#include "zqMorphDigits.h"
#include "zqRunTime.h"

#include <memory>

/// Base of what shows a running time, in the font or in the melting digits of the user's choice.
class zqBaseTimerVisualizer : public zqFigure
{
    Q_OBJECT
public:
    /// Its melting digits do so while it runs.
    explicit zqBaseTimerVisualizer(zqMelting melting);

    void prepare() override;
    void draw() final;

    /// What it shows. Any thread.
    zqDayTime getTime() const;

public slots:
    virtual void startTimer();
    /// A pause: it runs on with the next start.
    virtual void stopTimer();
    virtual void reset();

    /// Digits that melt, without hours, instead of a font.
    void setBezier(bool isBezier);
    /// 0 for none, or one of `zqBezierCurveDrawer::ColorEffect`.
    void setColorMode(int colorEffect);
    /// Index in the font manager's list; others are ignored.
    void setFontFamily(int fontFamily);

protected:
    /// Under the lock.
    virtual qint64 shownMs() const = 0;

    zqRunTime m_runTime;

private:
    void loadFont();
    void drawText(const zqDayTime& time);

    const zqMelting m_melting;
    int m_font = 0;
    int m_loadedFont = -1; ///< main thread
    std::unique_ptr<zqClockText> m_text;
    zqDigitPen m_pen;
    zqMorphDigits m_digits{DecimalNumerals};
    float m_textHeight = 0; ///< of a digit, laser units
    bool m_isBezier = false;
};
