#pragma once

#include "zqVectorImage.h"

#include <QHash>
#include <QString>

/// The pictures of a game, read from its resource file. Each may come in several levels of detail, 0 the coarsest.
///
/// The file is text, a line each:
///
///     image tree                 a picture; "image tree 2" is its level 2, "image tree 0-3" the levels 0 to 3
///     box -0.07 0.14 0.07 0      left, top, right, bottom; holds for the pictures that follow
///     line #00ff00 0,0 0,0.1 #ff0000 0.1,0.1*3     a stroke: colours, points, points held for three
///     line #owner 0,0 @leaf 1,0  @name adds the points of another picture's strokes
///     part tree 0.1,0            adds the strokes of another picture, moved
///     # a remark
class zqVectorImages
{
public:
    zqVectorImages() = default;
    explicit zqVectorImages(const QString& path) { load(path); }

    /// Adds a file's pictures; false, and a warning that names the line, when something in it is wrong.
    bool load(const QString& path);
    bool parse(const QString& text, const QString& source = {});

    /// A picture; when there is none of this name, the one called "*", else an empty one. A level above the finest
    /// gives the finest.
    const zqVectorImage& image(const QString& name, int level = 0) const;
    /// Every level of a picture, the coarsest first.
    const std::vector<zqVectorImage>& levels(const QString& name) const;

private:
    QHash<QString, std::vector<zqVectorImage>> m_images;
};
