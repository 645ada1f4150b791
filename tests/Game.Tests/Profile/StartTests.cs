/*
 * Drives the game through starts and restarts on a folder of real files, and checks both what the
 * game remembers and what lies on the disk. Most tests follow one path: Start, change something,
 * Restart, compare. The action given to Restart works on the files between the two runs, which is
 * where they are deleted or damaged. Flush forces waiting changes to the disk, so a test calls it
 * before it reads a file itself or when it needs an earlier version stored.
 */
using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>
/// The player's files: what a new player gets, and what is left of them after restarts, faults and damage.
/// </summary>
public sealed class StartTests : ProfileTest
{
    private static readonly string[] Files =
    [
        "LevelData.xml",
        "Theme_LevelData.xml",
        "UserData.xml",
        "PurchaseDetails.xml",
        "SpotAdData.xml",
    ];

    [Fact]
    public void A_new_player_gets_all_files_and_a_first_level()
    {
        // Taken before the start, so that the first day of playing must lie between this moment
        // and one second later.
        var begin = Time.UtcNow;
        Start();
        PlayerFiles.Current.Flush();
        // Plain XML cannot do without "<", so a file that has none was not stored as readable
        // text. ReadAllText also throws if one of the files is missing.
        Assert.All(Files, file => Assert.DoesNotContain('<', File.ReadAllText(PathOf(file))));

        Assert.Equal([1], LevelRecords.Road.Select(r => r.LevelNo));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(AllPowers, OwnedPowers.All.Select(p => p.Id));
        Assert.All(OwnedPowers.All, power => Assert.Equal(PowersAtStart, power.Count));
        Assert.Equal(NewPlayer.Coins, Wallet.Balance);
        Assert.InRange(PlayerAvatar.Id, 1, 16);
        Assert.InRange((PlayingDays.First - begin).TotalSeconds, 0, 1);

        Assert.Equal(LastEpisode.Number, Profile.Episodes.LastNumber);
        Assert.Equal(LastEpisode.Level, UserProfile.TotalLevels);
    }

    [Fact]
    public void Everything_is_there_after_a_restart()
    {
        Start();
        Wallet.Add(480, CoinSource.Free);
        OwnedPowers.SetCount(PowerIds.Hammer, 7);
        LevelRecords.Update(
            new LevelRecord
            {
                LevelNo = 1,
                LevelStar = 3,
                LevelScore = 12000,
            },
            eventName: ""
        );
        // A record for level 2 is what makes it the last unlocked level after the restart.
        LevelRecords.Add(2, eventName: "");
        PlayerName.SetFromCloud("Ånn");
        // A new player may have any avatar from 1 to 16, so the number is noted here and not
        // written into the test.
        var avatar = PlayerAvatar.Id;
        Restart();
        Assert.Equal(NewPlayer.Coins + 480, Wallet.Balance);
        Assert.Equal(480, CoinTotal.Free.Count);
        Assert.Equal(7, OwnedPowers.CountOf(PowerIds.Hammer));
        var record = LevelRecords.Find(1, eventName: "")!;
        Assert.Equal((3, 12000), (record.LevelStar, record.LevelScore));
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal("Ånn", PlayerName.Chosen);
        Assert.Equal(avatar, PlayerAvatar.Id);
    }

    [Fact]
    public void Lost_settings_take_nothing_that_the_files_know()
    {
        Start();
        Wallet.Add(480, CoinSource.Free);
        Wallet.Spend(100);
        LevelRecords.Add(2, eventName: "");
        var day = PlayingDays.First;
        // A first day made anew would now be five days later than the stored one, so the
        // comparison below can tell them apart.
        Time.Advance(TimeSpan.FromDays(5).TotalSeconds);
        Restart(() =>
        {
            File.Delete(PathOf("settings.json"));
            File.Delete(PathOf("settings.json.bak"));
        });
        Assert.Equal(NewPlayer.Coins + 480 - 100, Wallet.Balance);
        // The coins of a new player are in the balance but not in the totals: 480 came and 100
        // went, whatever the player began with.
        Assert.Equal((480, 100), (CoinTotal.Free.Count, CoinTotal.Spent.Count));
        Assert.Equal(day, PlayingDays.First);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
    }

    [Fact]
    public void A_second_profile_goes_and_changes_nothing()
    {
        Start();
        var first = Profile;
        var second = new SceneObject("second");
        second.Add<UserProfile>();
        // The variable still holds a reference, but the engine's own == calls a destroyed object
        // null. Assert.Null would look at the reference alone and fail.
        Assert.True(second == null);
        Assert.Same(first, Profile);
    }

    [Fact]
    public void A_damaged_file_is_kept_and_the_version_before_it_is_used()
    {
        Start();
        LevelRecords.Update(new LevelRecord { LevelNo = 1, LevelScore = 500 });
        // Stores the score of 500 as a version of its own. Without this, 500 and 900 would reach
        // the disk together and there would be no earlier version to return to.
        PlayerFiles.Current.Flush();
        LevelRecords.Update(new LevelRecord { LevelNo = 1, LevelScore = 900 });
        Wallet.Add(5);
        var damage = "";
        Restart(() =>
        {
            var text = File.ReadAllText(PathOf("LevelData.xml"));
            // Half of the text cannot be read, so the 900 in it is lost and 500 comes back. The 5
            // coins are in another file and stay.
            damage = text[..(text.Length / 2)];
            File.WriteAllText(PathOf("LevelData.xml"), damage);
        });
        Assert.Equal(500, LevelRecords.Find(1, eventName: "")!.LevelScore);
        Assert.Equal(NewPlayer.Coins + 5, Wallet.Balance);
        Assert.Equal(damage, File.ReadAllText(PathOf("LevelData.xml.damaged")));
    }

    [Theory]
    [InlineData("LevelData.xml")]
    [InlineData("UserData.xml")]
    public void Without_any_good_copy_that_file_starts_anew_and_the_others_stay(string lost)
    {
        Start();
        Wallet.Add(5);
        LevelRecords.Add(2, eventName: "");
        Restart(() =>
        {
            File.WriteAllText(PathOf(lost), "<broken");
            // With the backup left in place, the version before would be used and nothing would
            // start anew.
            File.Delete(PathOf(lost + ".bak"));
        });
        Assert.Equal("<broken", File.ReadAllText(PathOf(lost + ".damaged")));
        // Coins are in UserData.xml and levels in LevelData.xml. Losing the first gives the
        // starting coins and level 2; losing the second keeps the 5 added coins and gives level 1.
        var coins = lost == "UserData.xml" ? NewPlayer.Coins : NewPlayer.Coins + 5;
        Assert.Equal(coins, Wallet.Balance);
        Assert.Equal(lost == "LevelData.xml" ? 1 : 2, UserProfile.LastUnlockedLevel);
        Assert.Equal(AllPowers.Length, OwnedPowers.All.Count);

        // From now on everything is saved again.
        Wallet.Add(1);
        Restart();
        Assert.Equal(coins + 1, Wallet.Balance);
    }

    [Fact]
    public void A_file_in_plain_text_is_read_and_becomes_enciphered()
    {
        // Written before the start, so the game takes it for the player's own file. The amount
        // "many" is no number: that power counts as 0, and the gold beside it is still read.
        Write(
            "UserData.xml",
            "<Resources><Gold value=\"75\"/><Power id=\"2\" Desc=\"Hammer Power\" value=\"many\"/></Resources>"
        );
        Start();
        Assert.Equal(75, Wallet.Balance);
        Assert.Equal(0, OwnedPowers.CountOf(PowerIds.Hammer));
        PlayerFiles.Current.Flush();
        Assert.DoesNotContain('<', File.ReadAllText(PathOf("UserData.xml")));
    }

    [Fact]
    public void A_write_that_fails_is_logged_and_tried_again()
    {
        Start();
        PlayerFiles.Current.Flush();
        // A folder in the place of the new file keeps it from being written.
        Directory.CreateDirectory(PathOf("UserData.xml.new"));
        // Errors are compared with this count, since the log may have some already.
        var errors = Log.ErrorCount;
        Wallet.Add(5);
        Assert.False(PlayerFiles.Current.Flush());
        Assert.Equal(errors + 1, Log.ErrorCount);

        Directory.Delete(PathOf("UserData.xml.new"));
        // No coins were added since the failure, so this passes only if the failed change was
        // still waiting to be written.
        Assert.True(PlayerFiles.Current.Flush());
        Assert.Equal($"{NewPlayer.Coins + 5}", StoredValue());
    }

    [Fact]
    public void Downloaded_files_have_stored_names_and_cannot_leave_the_folder()
    {
        Start();
        var name = DataEncryptor.GetStoredName("Level-12.xml");
        Assert.DoesNotContain('/', name);

        DocumentStorage.SaveInFolder(new(new XElement("x")), "../../outside.xml", "", isEncrypted: false);
        // Any write that is still waiting happens now, so that looking for the file outside proves
        // something.
        PlayerFiles.Current.Flush();
        Assert.False(File.Exists(Path.GetFullPath(Path.Combine(Folder, "../../outside.xml"))));

        // The level is asked for before and after it is saved. It is found by its plain name
        // though stored under the other, and only among the episodes, because it went into their
        // folder.
        Assert.False(DownloadedLevels.Has("Level-12", fromEpisodes: false));
        DocumentStorage.SaveInFolder(new(new XElement("level")), name, EpisodeFiles.StoredFolder, isEncrypted: true);
        Assert.True(DownloadedLevels.Has("Level-12", fromEpisodes: true));
        Assert.False(DownloadedLevels.Has("Level-12", fromEpisodes: false));
    }
}
