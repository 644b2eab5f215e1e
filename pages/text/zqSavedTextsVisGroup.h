#pragma once

#include "zqVisGroup.h"

#include <QStringList>

class zqFontControl;

/// Texts that the user has saved for playlists. All are written in one font and style.
class zqSavedTextsVisGroup : public zqVisGroup
{
    Q_OBJECT
public:
    explicit zqSavedTextsVisGroup(QObject* parent);

    zqFontControl* fontCtrl() const { return m_fontCtrl; }

public slots:
    /// False when it is there already.
    bool addText(const QString& text);

private:
    bool addTextVis(const QString& id);
    void restoreSavedTexts();
    void storeSavedTexts() const;
    void onVisRemoved(const zqVisualizeItem& item);

    zqFontControl* m_fontCtrl;
    QStringList m_ids; ///< of the entries: each holds its text
};
