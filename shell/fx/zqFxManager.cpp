#include "zqFxManager.h"

#include "zqCore.h"
#include "zqCustomFxGroup.h"
#include "zqCustomFxManager.h"
#include "zqFilterFactory.h"
#include "zqFilterManager.h"
#include "zqMovingSettings.h"

#include <qqml.h>

/// Rows of two groups.
static constexpr int NoEffectRow = 0;
static constexpr int RandomRow = 1;
static const QString CurrentGroupKey = QStringLiteral("fxManager/currentGroupId");

void zqFxManager::registerMetaTypes()
{
    qmlRegisterAnonymousType<zqFxGroup>("Corvane", 1);
    qmlRegisterAnonymousType<zqFxProcessor>("Corvane", 1);
    zqFxGroup::registerMetaTypes();
}

zqFxManager::zqFxManager(const QString& name, QObject* parent)
    : zqPropertyObject(parent)
    , m_name(name)
    , m_processor(new zqFxProcessor(this))
    , m_groups(new zqObjectListModel<zqFxGroup>(this))
{
    followSavedEffects();
    createGroups();
    m_currentGroup = m_groups->first();
    restore();
    connect(this, &zqFxManager::isEnabledChanged, this, &zqFxManager::updateActiveState);
    connect(this, &zqFxManager::isBlockedChanged, this, &zqFxManager::updateActiveState);
}

/// Connected before the groups, which let go of a removed effect: what was chosen before it comes back first.
void zqFxManager::followSavedEffects()
{
    const zqCustomFxManager* store = zqCustomFxManager::instance();
    connect(store, &zqCustomFxManager::itemEdited, this, [this](const zqCustomFxItem& item, const zqCustomFxItem& old) {
        if (m_contentEffect == old.name)
            m_contentEffect = item.name;
        if (m_former && m_former->effect == old.name)
            m_former->effect = item.name;
    });
    connect(store, &zqCustomFxManager::itemRemoved, this, [this](const QString& name) {
        if (m_contentEffect == name)
            endContentEffect();
    });
}

void zqFxManager::createGroups()
{
    const zqFilterFactory* effects = zqFilterFactory::instance();
    auto* random = new zqFxGroup(m_name + "_all", tr("Random Effects"), effects->filterNames(), nullptr);
    addGroup(new zqFxGroup(m_name + "_no", tr("No Effect"), {effects->emptyFilterName()}, nullptr));
    addGroup(random);
    addGroup(new zqFxGroup(m_name + "_color", tr("Color Effects"), effects->colorFilterNames(), nullptr));
    addGroup(new zqCustomFxGroup(m_name + "_saved", tr("Saved Effects"), nullptr));
    for (zqFxGroup* group : m_groups->items()) {
        group->update_hasMultipleFx(group == random);
        group->nextIfRandom();
    }
}

void zqFxManager::restore()
{
    const QString groupId = appSettings()->value(CurrentGroupKey).toString();
    for (int row = 0; row < m_groups->count(); ++row)
        if (m_groups->at(row)->get_groupId() == groupId)
            makeCurrent(row);

    // A float would be written as binary data.
    const QString intensityKey = m_name + "/intensity";
    const float intensity = appSettings()->value(intensityKey, m_processor->get_intensity()).toFloat();
    if (intensity >= zqFxProcessor::get_min_intensity() && intensity <= zqFxProcessor::get_max_intensity())
        m_processor->set_intensity(intensity);
    connect(m_processor, &zqFxProcessor::intensityChanged, this,
        [=](float value) { zqMovingSettings::setValue(intensityKey, double(value)); });
}

void zqFxManager::addGroup(zqFxGroup* group)
{
    group->setFxProcessor(m_processor);
    m_groups->append(group);
}

void zqFxManager::setEffectsQuantity(int quantity)
{
    for (zqFxGroup* group : m_groups->items())
        group->setQuantity(quantity);
}

void zqFxManager::updateActiveState()
{
    zqCore::instance()->filterManager()->setHueFiltersActive(!get_isBlocked());
    update_isActive(get_isEnabled() && !get_isBlocked());
    get_currentGroup()->set_isActive(get_isActive());
}

void zqFxManager::block(const QObject* holder, bool isBlocked)
{
    if (m_holders.contains(holder) == isBlocked)
        return;
    if (isBlocked)
        m_holders.insert(holder);
    else
        m_holders.remove(holder);
    set_isBlocked(!m_holders.isEmpty());
    emit holdersChanged();
}

bool zqFxManager::isFreeFor(const QObject* holder) const
{
    return m_holders.size() == int(m_holders.contains(holder));
}

/// The new group takes the output over from the old one: there is no picture without effects between them.
void zqFxManager::makeCurrent(int row)
{
    zqFxGroup* former = get_currentGroup();
    zqFxGroup* group = m_groups->at(row);
    if (!group || group == former)
        return;
    group->set_isActive(get_isActive());
    former->set_isActive(false);
    appSettings()->setValue(CurrentGroupKey, group->get_groupId());
    m_currentGroup = group;
    update_currentGroupIndex(row);
    emit currentGroupChanged(group);
}

void zqFxManager::setCurrentGroupIndex(int row)
{
    if (!m_groups->at(row))
        return;
    makeCurrent(row);
    get_currentGroup()->setCurrentEffectIndex(-1);
}

bool zqFxManager::setCurrentEffect(const QString& name)
{
    if (!get_isActive())
        return false;
    if (get_currentGroup()->setCurrentEffect(name))
        return true;
    for (int row = 0; row < m_groups->count(); ++row) {
        if (!m_groups->at(row)->setCurrentEffect(name))
            continue;
        makeCurrent(row);
        return true;
    }
    return false;
}

void zqFxManager::followContent(const QString& effect)
{
    // Not while one content follows the other; but what the user chose in between counts.
    const Choice former = isContentEffect() ? *m_former : Choice{get_currentGroupIndex(), currentFxName()};
    if (effect.isEmpty() || !setCurrentEffect(effect)) {
        if (!endContentEffect())
            nextIfRandom();
        return;
    }
    m_former = former;
    m_contentEffect = effect;
    // The next start brings back the user's own choice.
    appSettings()->setValue(CurrentGroupKey, m_groups->at(former.group)->get_groupId());
}

bool zqFxManager::endContentEffect()
{
    const bool isOver = isContentEffect();
    const auto former = std::exchange(m_former, std::nullopt);
    if (!isOver)
        return false;
    zqFxGroup* group = m_groups->at(former->group);
    if (!group->setCurrentEffect(former->effect))
        group->setCurrentEffectIndex(-1);
    makeCurrent(former->group);
    return true;
}

void zqFxManager::nextIfRandom()
{
    if (get_isActive())
        get_currentGroup()->nextIfRandom();
}

void zqFxManager::nextRandom()
{
    if (!get_isActive())
        return;
    const bool hasChoice = get_currentGroupIndex() != NoEffectRow && get_currentGroup()->effectsModel()->count() > 0;
    if (hasChoice)
        get_currentGroup()->nextRandom();
    else
        setCurrentGroupIndex(RandomRow);
}
