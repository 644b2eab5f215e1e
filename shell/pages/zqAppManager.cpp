#include "zqAppManager.h"

#include "zqAutoApp.h"
#include "zqFxManager.h"
#include "zqService.h"
#include "zqSetup.h"

void zqPageTable::registerMetaTypes() const
{
    for (const zqPageEntry& entry : pages)
        if (entry.registerMetaTypes)
            entry.registerMetaTypes();
}

zqAppManager::zqAppManager(const zqPageTable& table, QObject* parent)
    : zqBaseAppManager(parent)
    , m_table(table)
{
    const zqSetup* setup = findService<zqSetup>();
    const bool withBurnPages = setup && setup->get_burnPages();
    for (const zqPageEntry& entry : table.pages) {
        zqAbstractApp* app = page(entry.name);
        if (withBurnPages || !entry.isBurnPage)
            addApp(app);
    }
    if (table.connectPages)
        table.connectPages(this);
    if (setup)
        setup->colorStyle()->init(apps()->items(), findService<zqFxManager>());
    showLastPage();
}

zqAbstractApp* zqAppManager::page(const QString& name)
{
    if (contains(name))
        return value(name).value<zqAbstractApp*>();

    const auto entry = std::find_if(m_table.pages.begin(), m_table.pages.end(),
        [&name](const zqPageEntry& candidate) { return candidate.name == name; });
    if (entry == m_table.pages.end())
        return nullptr;
    zqAbstractApp* app = entry->create(this);
    app->update_order(entry->order);
    insert(name, QVariant::fromValue(app));
    return app;
}

void zqAppManager::showLastPage()
{
    zqAutoApp* autoApp = findService<zqAutoApp>();
    if (!autoApp)
        return;
    autoApp->init(this);
    autoApp->set_isActive(true);
}
