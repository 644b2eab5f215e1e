#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <QStringList>
#include <QUrl>

#include <memory>

class zqVisGroup;
class zqVisualizeItem;
class zqVisualizer;

/// Turns media files into entries of one group: content that lies in its place already, and files of the user's, which
/// it copies into the imports folder. Nothing is replaced before the new file has proved to work. Main thread.
class zqVisImporter : public zqPropertyObject
{
    Q_OBJECT
    /// A picture has been imported, is on the laser, and waits for the user to settle its detail.
    ZQ_READONLY_PROPERTY(bool, processingAvailable, false)
    /// Detail of that picture in percent.
    ZQ_RANGE_PROPERTY(int, quality, 100, 100, 300)
public:
    /// Endings of the files that the user is offered beside pictures.
    static const QStringList SUPPORTED_EXTENSIONS;

    zqVisImporter(zqVisGroup* group, QObject* parent);
    ~zqVisImporter() override;

    static QString getImportDirPath();

public slots:
    /// @name Content that stays where it is; nothing is read before it is shown
    /// The id is the path of what the user added, else the file's name. A frame duration of 0 keeps the usual one; it
    /// is in milliseconds. `checkSize` reads the file now, and refuses one without frames.
    bool addIldFromFile(const QString& ildFilePath, bool isManual = false, bool withSort = true,
        bool enabledDefault = true, bool isIgnoredInRandom = false, double frameDuration = 0, bool checkSize = false);
    /// A drawing of the drawing page, by its path.
    void addZqdr1(const QString& visId);
    /// Every vector animation of a folder.
    void addZqva2Files(const QString& dirPath, bool withSort = true, bool isManual = false);
    /// Every SVG drawing of a folder and of those in it.
    void addSvgFiles(const QString& dirPath, bool withSort = true, bool isManual = false);
    /// Every picture of a folder.
    void addPictures(const QString& dirPath);

    /// @name Files of the user's. They tell whether anything was imported
    /// Lets the user choose files: drawings and shows, or one picture.
    bool importFile();
    bool importFile(const QString& filePath) { return importFiles({filePath}); }
    /// Makes one animation of a folder of numbered SVG drawings.
    bool importFolder(const QUrl& dirUrl, const QString& filePrefix, int maskSize, int fps, int bpm);
    /// What the folder's first drawing suggests for the two arguments above.
    QString generateFilePrefix(const QUrl& dirUrl) const;
    QString generateMaskSize(const QUrl& dirUrl) const;

    /// @name The picture that waits
    void reset() { set_quality(100); }
    /// Keeps it as it is.
    void save();

signals:
    /// An import is done; the entry, of several files the last, is in the group.
    void saved(QString visId);

private:
    void addFiles(QStringList paths, bool withSort, bool isManual);
    /// Files that the user chose together: they share the question and the messages.
    struct Batch;

    bool importFiles(const QStringList& files);
    QString importAll(const QStringList& files, Batch& batch);
    QString importOne(const QString& filePath, Batch& batch);
    void addImported(const QString& path);
    void startProcessing(const std::shared_ptr<zqVisualizer>& picture, const QString& path);
    void endProcessing();

    zqVisGroup* m_group;
    std::shared_ptr<zqVisualizer> m_picture; ///< the one that waits; null when none does
    QString m_picturePath;
};
