#include "zqSavedTextsVisGroup.h"

#include "zqFeedVisualizer.h"
#include "zqFontControl.h"
#include "zqSettingsWrapper.h"

#include <QVariant>

static const QString SavedTextsKey = QStringLiteral("textApp_savedTexts");
/// At the end of a saved text's id, where nobody sees it.
static constexpr QChar IdMark = ' ';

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
    for (const QString& stored : appSettings()->value(SavedTextsKey).toStringList()) {
        const QString id = stored.endsWith(IdMark) ? stored : stored + IdMark; // without it where a user wrote them
        if (addTextVis(id))
            m_ids.append(id);
    }
}

void zqSavedTextsVisGroup::storeSavedTexts() const
{
    appSettings()->setValue(SavedTextsKey, m_ids);
}

bool zqSavedTextsVisGroup::addText(const QString& text)
{
    // Hotkeys and ticks go by the id alone: a text "Digital" must not take those of the clock.
    const QString id = text + IdMark;
    if (!addTextVis(id))
        return false;
    m_ids.append(id);
    storeSavedTexts();
    return true;
}

bool zqSavedTextsVisGroup::addTextVis(const QString& id)
{
    const QString text = id.chopped(1);
    const auto visualizer = std::make_shared<zqFeedVisualizer>();
    visualizer->setInfo(0, text);
    m_fontCtrl->init(visualizer.get());

    zqVisualizeItem item(id, text, visualizer);
    item.isManuallyAdded = true;
    item.enabled = isVisualizerEnabled(id, true);
    return addVisualizer(item, false);
}

void zqSavedTextsVisGroup::onVisRemoved(const zqVisualizeItem& item)
{
    m_ids.removeAll(item.id);
    storeSavedTexts();
}
