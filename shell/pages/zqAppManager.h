#pragma once

#include "zqBaseAppManager.h"

#include <functional>
#include <vector>

class zqAppManager;

/// One line of the program's table of pages.
struct zqPageEntry
{
    QString name; ///< under which QML reaches the page
    int order; ///< place in the autoplay list
    std::function<zqAbstractApp*(zqAppManager*)> create;
    void (*registerMetaTypes)() = nullptr;
    bool isBurnPage = false; ///< listed only when the settings ask for it
};

/// A page whose constructor takes its parent, and whose QML types need a registration.
template <class Page> zqPageEntry zqPage(const QString& name, int order)
{
    return {name, order, [](zqAppManager* manager) { return new Page(manager); }, &Page::registerMetaTypes};
}

/// Such a page for burning lasers only.
template <class Page> zqPageEntry zqBurnPage(const QString& name, int order)
{
    zqPageEntry entry = zqPage<Page>(name, order);
    entry.isBurnPage = true;
    return entry;
}

/// Every page of the program, in the order of the window's page stack.
struct zqPageTable
{
    std::vector<zqPageEntry> pages;
    /// Links pages that feed each other, once all of them exist; may be empty.
    std::function<void(zqAppManager*)> connectPages;

    /// Before any QML is loaded.
    void registerMetaTypes() const;
};

/// Builds the pages and shows the one that was shown last.
class zqAppManager : public zqBaseAppManager
{
public:
    zqAppManager(const zqPageTable& table, QObject* parent);

    /// The page of that name, built now if it is not there yet: a page may ask for those it needs.
    zqAbstractApp* page(const QString& name);
    template <class Page> Page* page(const QString& name) { return dynamic_cast<Page*>(page(name)); }

private:
    void showLastPage();

    const zqPageTable& m_table;
};
