#include "SimpleCrypt.h"

#include <gtest/gtest.h>

static const QByteArray Content = QByteArray("a drawing, a drawing, a drawing ").repeated(20);

TEST(SimpleCrypt, GivesBackWhatItEnciphers)
{
    const SimpleCrypt crypt(0x1234);
    for (const QByteArray& plain : {Content, QByteArray(), QByteArray("x"), QByteArray(9, '\0')})
        for (int flags = 0; flags < 8; ++flags) {
            SimpleCrypt::Error error = SimpleCrypt::NoKey;
            const QByteArray enciphered = crypt.encrypt(plain, flags);
            EXPECT_EQ(enciphered.left(2), QByteArray(1, 3) + char(flags));
            EXPECT_EQ(crypt.decrypt(enciphered, &error), plain) << flags;
            EXPECT_EQ(error, SimpleCrypt::NoError) << flags;
        }
    EXPECT_FALSE(crypt.encrypt(Content, 0).contains("drawing"));
    EXPECT_LT(crypt.encrypt(Content).size(), Content.size() / 2);
}

TEST(SimpleCrypt, RefusesWrongKeysAndEveryDamagedByte)
{
    using Flags = int;
    for (const Flags flags :
        {int(SimpleCrypt::Checksum), int(SimpleCrypt::Hash), SimpleCrypt::Compressed | SimpleCrypt::Hash}) {
        const QByteArray good = SimpleCrypt(7).encrypt(Content, flags);
        SimpleCrypt::Error error = SimpleCrypt::NoError;
        EXPECT_TRUE(SimpleCrypt(8).decrypt(good, &error).isEmpty());
        EXPECT_EQ(error, SimpleCrypt::IntegrityFailed);
        EXPECT_TRUE(SimpleCrypt().decrypt(good, &error).isEmpty());
        EXPECT_EQ(error, SimpleCrypt::NoKey);
        for (int i = 0; i < good.size(); ++i) {
            QByteArray damaged = good;
            damaged[i] = char(damaged[i] ^ 0x10);
            EXPECT_TRUE(SimpleCrypt(7).decrypt(damaged, &error).isEmpty()) << "byte " << i;
            EXPECT_TRUE(SimpleCrypt(7).decrypt(good.left(i), &error).isEmpty()) << "cut at " << i;
            EXPECT_NE(error, SimpleCrypt::NoError);
        }
    }
}
