#pragma once

#include "zqFontSupport.h"
#include "zqLogoTextObject.h"
#include "zqPreviewSupport.h"
#include "zqVisualizer.h"

#include <QStringList>
#include <QTimer>

/// One live number beside its emblem. Until the number is there the emblem stands alone.
class zqFigureVisualizer : public zqVisualizer, public zqPreviewSupport, public zqFontSupport
{
    Q_OBJECT
public:
    /// The emblem is the path of an SVG file or of a vector animation; the file may be missing.
    zqFigureVisualizer(const QString& name, const QString& emblem);

    /// They take turns of 5 s.
    void setTexts(const QStringList& texts);
    const QStringList& texts() const { return m_texts; }

    QString visualizerName() const override { return m_name; }
    bool isReady() const override;
    void onShouldStart() override;
    void onShouldStop() override;
    void draw() override;
    QImage createPreview() override { return m_picture.createPreview(); }
    QString previewPath() const override;

    void setColorMode(int mode) override;
    void set3d(bool is3d, bool isRotating) override;
    void setFontFamily(int font) override;

signals:
    /// The number should be asked for: when it comes on show, and every 5 s from then on.
    void figureWanted();

private:
    void nextTurn();
    void showText();

    const QString m_name;
    const QString m_emblem;
    QStringList m_texts;
    int m_turn = 0;
    QTimer m_timer;
    zqLogoTextObject m_picture;
};
