#include "zqSavedTextsVisGroup.h"

#include "zqFeedVisualizer.h"
#include "zqFontControl.h"
#include "zqSettingsWrapper.h"

#include <QVariant>

static const QString SavedTextsKey = QStringLiteral("textApp_savedTexts");

zqSavedTextsVisGroup::zqSavedTextsVisGroup(QObject* parent)
    : zqVisGroup("textApp_saved", parent)
    , m_fontCtrl(new zqFontControl("savedTextsVisGroup", zqFontControl::MODE_TICKER, this))
{
    set_title(tr("Saved Texts"));
    update_emptyText(tr("Type a text on the page Text and save it: it is listed here."));
    m_fontCtrl->update_isActive(get_isActive());
    connect(this, &zqVisGroup::isActiveChanged, m_fontCtrl, &zqFontControl::update_isActive);
    connect(this, &zqVisGroup::visualizerRemoved, this, &zqSavedTextsVisGroup::onVisRemoved);
    restoreSavedTexts();
}

void zqSavedTextsVisGroup::restoreSavedTexts()
{
    for (const QString& text : appSettings()->value(SavedTextsKey).toStringList())
        if (addTextVis(text))
            m_texts.append(text);
}

void zqSavedTextsVisGroup::storeSavedTexts() const
{
    appSettings()->setValue(SavedTextsKey, m_texts);
}

bool zqSavedTextsVisGroup::addText(const QString& text)
{
    if (!addTextVis(text))
        return false;
    m_texts.append(text);
    storeSavedTexts();
    return true;
}

bool zqSavedTextsVisGroup::addTextVis(const QString& text)
{
    const auto visualizer = std::make_shared<zqFeedVisualizer>();
    visualizer->setInfo(0, text);
    m_fontCtrl->init(visualizer.get());

    zqVisualizeItem item(text, text, visualizer);
    item.isManuallyAdded = true;
    item.enabled = isVisualizerEnabled(text, true);
    return addVisualizer(item, false);
}

void zqSavedTextsVisGroup::onVisRemoved(const zqVisualizeItem& item)
{
    m_texts.removeAll(item.id);
    storeSavedTexts();
}
