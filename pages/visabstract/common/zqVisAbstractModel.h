#pragma once

#include "zqVAData.h"
#include "zqVisAbstractObject.h"

#include <QVariantList>

#include <vector>

/// The parameters of one kind of generator, in groups: colour and audio, which every kind has, and its own elements.
/// The page makes a panel of each group. Randomize draws the parameters anew except the locked ones, and preset files
/// keep them.
class zqVisAbstractModel : public QObject
{
    Q_OBJECT
    /// Names of the panels: the elements, colour, audio.
    Q_PROPERTY(QStringList modes READ modes CONSTANT)
    /// Their content in the same order; each has an `id` and a list of `parameters`.
    Q_PROPERTY(QVariantList panels READ panels CONSTANT)
    /// What can be locked as a whole, by `LockMode`.
    Q_PROPERTY(QStringList lockModesTitles READ lockModesTitles CONSTANT)
    ZQ_READONLY_PROPERTY(QList<bool>, lockedModes, {})
public:
    enum LockMode
    {
        GeneratorMode, ///< the choice of the generator; it has no parameters
        Color,
        Audio,
        FirstElement
    };

    explicit zqVisAbstractModel(QObject* parent = nullptr);

    QStringList modes() const;
    QVariantList panels() const;
    QStringList lockModesTitles() const;

    const std::vector<zqVisAbstractObject*>& objects() const { return m_objects; }
    /// The parameter of that id, null when there is none.
    zqVisAbstractObject* object(const QString& id) const;

    /// All values in the order of the objects, to come back to them.
    std::vector<int> values() const;
    void setValues(const std::vector<int>& values);

    void reset();
    virtual void randomize();
    /// Takes over the colours and the links with the music that are kept in both. Echoes stay: how many a figure needs
    /// is up to its kind.
    void takeLocked(const zqVisAbstractModel& other);

    /// False with a warning when the file is missing or empty; the values stay.
    bool loadPreset(const QString& path);
    /// The present values as a preset file has them, by the ids of their parameters.
    QVariantMap preset() const;
    /// @name Any thread
    /// Makes the folder if need be; false when the file can't be written.
    static bool savePreset(const QString& path, const QVariantMap& preset);
    /// Name of the first preset file in the folder that holds these values; empty when none does.
    QString presetAlreadyExists(const QString& folder, const QVariantMap& preset) const;

public slots:
    /// For the user: tells of it by `lockedModeToggled`.
    void toggleLockedMode(int lockMode);
    void setLockedMode(int lockMode, bool isLocked);

signals:
    /// A value, whoever changed it.
    void changed();
    void lockedModeToggled(int lockMode, bool isLocked);

protected:
    using Objects = std::vector<zqVisAbstractObject*>;

    /// The limits are those of the slider and those of chance.
    zqVisAbstractObject* addParameter(
        const QString& title, const QString& id, zqVARange range, zqVARange random, int defaultValue = 0);
    /// One of the groups of its own. The id is part of those of the panel's sliders.
    void addElement(const QString& id, const QString& title, const QString& lockTitle, const Objects& objects);
    /// A list among those of the audio group, above another one.
    zqVisAbstractObject* addAudioList(
        const QString& title, const QString& id, const QStringList& texts, const zqVisAbstractObject* before);
    zqVABaseData baseData() const;

    /// Their lists are up to the kind of generator.
    zqVisAbstractObject* m_audioLink;
    zqVisAbstractObject* m_bpmLink;
    zqVisAbstractObject* m_colorLink;
    /// So is how far chance takes these.
    zqVisAbstractObject* m_echoNumber;
    zqVisAbstractObject* m_echoOffset;
    zqVisAbstractObject* m_numberBand;
    zqVisAbstractObject* m_hueBand;
    /// Lists that a kind puts its own beside.
    zqVisAbstractObject* m_audioTreatment;
    zqVisAbstractObject* m_signChange;

private:
    struct Group
    {
        QString id;
        QString title; ///< of its panel
        QString lockTitle; ///< behind "Lock"
        Objects objects;
    };
    void addGroup(const Group& group);
    std::vector<Group> panelGroups() const;
    bool isKept(const zqVisAbstractObject* object) const;
    void followLocks(int lockMode);
    void followLock(const zqVisAbstractObject* object, int lockMode);
    void publishLock(int lockMode, bool isLocked);
    void updateColorTexts();

    Objects m_objects;
    std::vector<Group> m_groups; ///< by lock mode

    zqVisAbstractObject* m_hue;
    zqVisAbstractObject* m_hueMod;
};
