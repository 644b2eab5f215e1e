#include "pages.h"
#include "zqApplication.h"

int main(int argc, char** argv)
{
    const zqPageTable pages = ravelinPages();
    zqApplication::preinit(pages);
    zqApplication application(argc, argv);
    return application.run(pages);
}
