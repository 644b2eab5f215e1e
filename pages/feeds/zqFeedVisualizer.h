#pragma once

#include "zqFeedStyle.h"
#include "zqFontSupport.h"
#include "zqVisualizer.h"

#include <map>
#include <memory>

class QVariant;
class zqFeedObject;

/// Draws what the services of an info page have to tell: each has a number, and one of them is on show. A font control
/// drives how it writes.
class zqFeedVisualizer : public zqVisualizer, public zqFontSupport
{
    Q_OBJECT
public:
    zqFeedVisualizer();
    ~zqFeedVisualizer() override;

    QString visualizerName() const override { return "Feed"; }
    bool isReady() const override;
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;

    void setColorMode(int mode) override;
    void set3d(bool is3d, bool isRotating) override;
    void setFontFamily(int font) override;
    void setLetterSpace(double factor) override;
    void setSpeed(float speed) override;
    void setTextSize(float factor) override;

public slots:
    void setCurrentService(int service);
    /// Kept until the service is on show. An invalid info changes nothing, and a correction doesn't begin anew.
    void setInfo(int service, const QVariant& info, bool isCorrection = false);

private:
    /// Made on the main thread when first needed.
    zqFeedObject& object(int service);
    template <typename T> void restyle(T zqFeedStyle::*part, T value);

    std::map<int, std::unique_ptr<zqFeedObject>> m_objects;
    int m_current = 0;
    zqFeedStyle m_style;
};
