#include "zqTextInfo.h"

#include "zqBeginning.h"
#include "zqNotificationManager.h"
#include "zqSettingsWrapper.h"

#include <QScopedValueRollback>

static constexpr int CurrentText = 0; ///< the cycle's only entry
static const QString TextsKey = QStringLiteral("textApp_texts");

zqTextInfo::zqTextInfo(QObject* parent)
    : zqInfoAbstract(parent)
{
    cycle()->setEnabled(CurrentText, true);
    connect(this, &zqInfoAbstract::itemsChanged, this, &zqTextInfo::updateCurrentText);
    connect(this, &zqInfoAbstract::currentIndexChanged, this, &zqTextInfo::updateCurrentText);

    QSettings* settings = appSettings();
    update_items(settings->value(TextsKey).toStringList());
    connect(this, &zqInfoAbstract::itemsChanged, this,
        [settings](const QStringList& texts) { settings->setValue(TextsKey, texts); });
}

void zqTextInfo::updateCurrentText()
{
    const QString text = get_items().value(get_currentIndex());
    cycle()->setInfo(CurrentText, text);
    update_contentTitle(text);
}

bool zqTextInfo::addText(const QString& text)
{
    if (text.trimmed().isEmpty() || get_items().size() >= MaxTexts)
        return false;
    update_items(get_items() + QStringList(text));
    return true;
}

/// The current text runs on, wherever it now stands.
void zqTextInfo::removeText(int index)
{
    QStringList texts = get_items();
    if (index < 0 || index >= texts.size())
        return;
    texts.removeAt(index);
    const int current = index < get_currentIndex() ? get_currentIndex() - 1 : get_currentIndex();
    setItems(texts, qBound(0, current, qMax(0, texts.size() - 1)));
}

void zqTextInfo::changeText(int index, const QString& text)
{
    QStringList texts = get_items();
    if (index < 0 || index >= texts.size() || text.trimmed().isEmpty())
        return;
    texts[index] = text;
    const QScopedValueRollback correcting(m_isCorrecting, true);
    update_items(texts);
}

void zqTextInfo::saveText(const QString& text)
{
    emit textSaveRequested(text);
    zqNotificationManager::showSaved(
        tr("\"%1\" has been saved \n in app \"Playlists\" -> \"Saved Texts\"").arg(beginningOf(text)));
}
