#include "zqObjectListModel.h"
#include "zqProperty.h"

#include <QAbstractItemModelTester>
#include <QSignalSpy>
#include <gtest/gtest.h>

class Song : public QObject
{
    Q_OBJECT
    ZQ_PROPERTY(QString, title, {})
    ZQ_PROPERTY(int, year, 0)
public:
    explicit Song(const QString& title, QObject* parent = nullptr)
        : QObject(parent)
    {
        m_title = title;
    }
};

struct ObjectList : testing::Test
{
    QString titles() const
    {
        QString all;
        for (const Song* song : list.items())
            all += song->get_title();
        return all;
    }

    zqObjectListModel<Song> list{nullptr, "title", "title"};
    QAbstractItemModelTester tester{&list, QAbstractItemModelTester::FailureReportingMode::Fatal};
};

TEST_F(ObjectList, KeepsItsOrderThroughChanges)
{
    list.appendAll(QVector<Song*>{new Song("b"), new Song("c")});
    list.prepend(new Song("a"));
    list.insert(99, new Song("d"));
    EXPECT_EQ(titles(), "abcd");
    list.move(0, 2);
    EXPECT_EQ(titles(), "bcad");
    list.move(3, 0);
    EXPECT_EQ(titles(), "dbca");
    list.move(1, 7);
    list.remove(1);
    list.remove(-1);
    EXPECT_EQ(titles(), "dca");
    EXPECT_EQ(list.byUid("c"), list.at(1));
    EXPECT_EQ(list.byUid("x"), nullptr);
    EXPECT_EQ(list.get(-1), nullptr);
}

TEST_F(ObjectList, ShowsTheObjectsProperties)
{
    auto* song = new Song("a");
    list.append(song);
    const QModelIndex row = list.index(0);
    const int yearRole = list.roleNames().key("year");
    QSignalSpy changes(&list, &QAbstractItemModel::dataChanged);
    song->set_year(1999);
    ASSERT_EQ(changes.count(), 1);
    EXPECT_EQ(changes[0][2].value<QVector<int>>(), QVector<int>{yearRole});
    EXPECT_EQ(list.data(row, yearRole), 1999);
    EXPECT_EQ(list.data(row), "a");
    EXPECT_TRUE(list.setData(row, 2001, yearRole));
    EXPECT_EQ(song->get_year(), 2001);
}

TEST_F(ObjectList, OwnsOnlyWhatNobodyElseOwns)
{
    QObject owner;
    QPointer<Song> owned = new Song("a");
    QPointer<Song> foreign = new Song("b", &owner);
    list.append(owned);
    list.append(foreign);
    list.clear();
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_TRUE(owned.isNull());
    ASSERT_FALSE(foreign.isNull());

    list.append(foreign);
    delete foreign;
    EXPECT_TRUE(list.isEmpty()) << "an object that is gone leaves the list";
}

#include "objectList.moc"
