#include "pages.h"

zqPageTable ravelinPages()
{
    zqPageTable table;
    // One line a page, in the order of the window's page stack: its name in QML and its place in the autoplay list.
    table.pages = {};
    return table;
}
