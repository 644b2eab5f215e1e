#include "HeardMusic.h"
#include "beamIcon.h"
#include "effectPicture.h"
#include "zqFilter.h"
#include "zqFilterFactory.h"
#include "zqRandomGenerator.h"

#include <QCoreApplication>
#include <QDir>
#include <QSaveFile>

static constexpr int PointsPerBlock = 500; ///< a sound block lasts 500 points
static constexpr int BlocksBefore = 6 * AudioBlock::BlocksPerSecond; ///< until the tempo is known
static constexpr int FilmedBlocks = 9 * AudioBlock::BlocksPerSecond;
static constexpr int BlocksPerShot = 3;

using Effects = std::vector<std::unique_ptr<zqFilter>>;

/// Runs the figure through every effect while music plays.
static std::vector<Film> film(const Effects& effects)
{
    HeardMusic music;
    for (int block = 0; block < BlocksBefore; ++block)
        music.next();
    std::vector<Film> films(effects.size());
    for (int block = 0; block < FilmedBlocks; ++block) {
        music.next();
        for (size_t i = 0; i < effects.size(); ++i) {
            zqVertexFrame frame;
            for (size_t points = 0; points < PointsPerBlock; points += frame.size()) {
                frame = plainFigure();
                effects[i]->beginFrame();
                effects[i]->beginPass();
                for (zqVertex& point : frame)
                    effects[i]->process(point);
                effects[i]->endFrame();
            }
            if (block % BlocksPerShot == 0)
                films[i].push_back(std::move(frame));
        }
    }
    return films;
}

static bool write(const QString& path, const QByteArray& text)
{
    QSaveFile file(path);
    return file.open(QIODevice::WriteOnly) && file.write(text) == text.size() && file.commit();
}

/// Draws the icon of every effect into a folder: the same figure, with the effect upon it.
int main(int argc, char** argv)
{
    QCoreApplication app(argc, argv);
    const QDir folder(app.arguments().value(1));
    zqRandomGenerator::instance()->seed(1); // the same effects give the same icons
    const zqFilterFactory* factory = zqFilterFactory::instance();
    const Effects effects = factory->create(QStringList(factory->emptyFilterName()) + factory->filterNames());
    const std::vector<Film> films = film(effects);

    std::vector<EffectPicture> pictures;
    QByteArray list = "<RCC><qresource prefix=\"/image/effects\">\n";
    for (size_t i = 0; i < effects.size(); ++i) {
        pictures.push_back(pictureOf(films[i], pictures));
        const QString file = effects[i]->name() + ".svg";
        if (!write(folder.filePath(file), exactIconOf(pictures.back().figure, pictures.back().trail)))
            return 1;
        list += "<file>" + file.toHtmlEscaped().toUtf8() + "</file>\n";
    }
    return write(folder.filePath("effects.qrc"), list + "</qresource></RCC>\n") ? 0 : 1;
}
