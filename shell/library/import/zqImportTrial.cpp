#include "zqImportTrial.h"

#include "zqDialogs.h"
#include "zqMediaFile.h"
#include "zqPreviewProvider.h"
#include "zqPreviewSupport.h"
#include "zqService.h"
#include "zqSvgVisualizer.h"

#include <QFile>
#include <QFileInfo>

static constexpr int BeforePreviews = 1; ///< somebody waits for it

static QThreadPool& threads()
{
    auto* previews = findService<zqPreviewProvider>();
    return previews ? previews->threads() : *QThreadPool::globalInstance();
}

int zqImportTrial::threadCount()
{
    return threads().maxThreadCount();
}

/// Visualizers belong to the main thread, wherever the trial ends.
zqImportTrial::zqImportTrial(const QString& source, const QString& place)
    : m_source(source)
    , m_folder(place + "/.import-XXXXXX")
    , m_visualizer(zqMediaFile::createVisualizer(copy()), [](zqVisualizer* visualizer) { visualizer->deleteLater(); })
{
}

std::shared_ptr<zqImportTrial> zqImportTrial::start(const QString& source, const QString& place)
{
    const std::shared_ptr<zqImportTrial> trial(new zqImportTrial(source, place));
    const auto runIfWanted = [waiting = std::weak_ptr<zqImportTrial>(trial), done = trial->m_done] {
        if (const auto wanted = waiting.lock())
            wanted->run();
        // Only now: the folder goes with the last who holds the trial, and whoever waits expects to be that one.
        done->release();
    };
    threads().start(runIfWanted, BeforePreviews);
    return trial;
}

void zqImportTrial::run()
{
    auto* content = dynamic_cast<zqPreviewSupport*>(m_visualizer.get());
    m_isCopied = QFile::copy(m_source, copy());
    m_isUseful = m_isCopied && content && !zqPreviewProvider::drawPreview(content, picture()).isEmpty();
}

bool zqImportTrial::wait()
{
    return zqDialogs::doAside([this] { m_done->acquire(); }, [this] { m_done->release(); });
}

QString zqImportTrial::copy() const
{
    return m_folder.filePath(QFileInfo(m_source).fileName());
}

bool zqImportTrial::isCut() const
{
    const auto* drawing = dynamic_cast<const zqSvgVisualizer*>(m_visualizer.get());
    return drawing && drawing->maxSvgPointsReached();
}
