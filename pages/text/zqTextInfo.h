#pragma once

#include "zqInfoAbstract.h"

/// A few texts that the user has typed; the current one runs. They are kept in the settings.
class zqTextInfo : public zqInfoAbstract
{
    Q_OBJECT
    Q_PROPERTY(int MAX_TEXTS MEMBER MaxTexts CONSTANT)
public:
    static constexpr int MaxTexts = 5;

    explicit zqTextInfo(QObject* parent);

    bool isCorrecting() const override { return m_isCorrecting; }

public slots:
    /// False for a blank text, and when there is no room.
    bool addText(const QString& text);
    void removeText(int index);
    /// A blank text changes nothing.
    void changeText(int index, const QString& text);
    /// For playlists.
    void saveText(const QString& text);

signals:
    void textSaveRequested(QString text);

private:
    void updateCurrentText();

    bool m_isCorrecting = false;
};
