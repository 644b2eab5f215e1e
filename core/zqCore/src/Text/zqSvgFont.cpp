#include "zqSvgFont.h"

#include "zqSimpleCrypt.h"
#include "zqSvgReader.h"

#include <QDir>

#include <mutex>
#include <unordered_map>
#include <unordered_set>

/// The pages of the glyph files: units of one font size, and the baseline's distance from the top.
static constexpr float UnitsPerSize = 100;
static constexpr float BaselineFromTop = 140;
static constexpr float UnknownWidth = 0.5f;
static constexpr int LengthSamples = 100;

struct zqSvgFont::Cache
{
    std::mutex mutex;
    std::unordered_map<uint, std::shared_ptr<const Glyph>> glyphs;
    std::once_flag isListed;
    std::unordered_set<uint> characters; ///< that have a file
};

zqSvgFont::zqSvgFont(const QString& title, const QString& prefix, bool isCounterOnly, float interLetterSuffix)
    : m_title(title)
    , m_prefix(prefix)
    , m_isCounterOnly(isCounterOnly)
    , m_interLetterSuffix(interLetterSuffix)
    , m_cache(std::make_shared<Cache>())
{
}

static std::shared_ptr<const zqSvgFont::Glyph> readGlyph(const QString& path)
{
    auto glyph = std::make_shared<zqSvgFont::Glyph>();
    glyph->width = UnknownWidth;
    const QString file = zqSimpleCrypt::locate(path);
    if (file.isEmpty())
        return glyph;
    zqSvgReader::Drawing drawing = zqSvgReader::read(zqSimpleCrypt::instance()->readFile(file));
    for (zqBezierPath& path : drawing.paths) {
        path.translate({0, BaselineFromTop});
        path.scale(1 / UnitsPerSize);
        // Measured once here, so that no copy in a text has to be.
        for (const zqBezierCurve& curve : path.data())
            curve.length(LengthSamples);
    }
    glyph->paths = std::move(drawing.paths);
    glyph->width = drawing.pageSize.x / UnitsPerSize;
    return glyph;
}

QString zqSvgFont::dir() const
{
    return m_resourceDir + "/svg/fonts/" + m_prefix + "/";
}

std::shared_ptr<const zqSvgFont::Glyph> zqSvgFont::glyph(uint character) const
{
    std::unique_lock<std::mutex> lock(m_cache->mutex);
    const auto known = m_cache->glyphs.find(character);
    if (known != m_cache->glyphs.end())
        return known->second;
    // Who draws known letters meanwhile doesn't wait for the disk.
    lock.unlock();
    const auto glyph = readGlyph(dir() + QString::number(character) + ".svg");
    lock.lock();
    return m_cache->glyphs.emplace(character, glyph).first->second;
}

bool zqSvgFont::has(uint character) const
{
    std::call_once(m_cache->isListed, [this] {
        for (const QString& file : QDir(dir()).entryList({"*.svg", "*.svg.zqs"}, QDir::Files, QDir::Unsorted))
            m_cache->characters.insert(file.section('.', 0, 0).toUInt());
    });
    return m_cache->characters.count(character) > 0;
}

bool zqSvgFont::isRead(uint character) const
{
    const std::lock_guard<std::mutex> lock(m_cache->mutex);
    return m_cache->glyphs.count(character) > 0;
}
