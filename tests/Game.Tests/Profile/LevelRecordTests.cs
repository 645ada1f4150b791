/*
 * Checks the records of the map's levels, both as objects in memory and as rows of LevelData.xml.
 * Tests of faulty files write them before Start(), which reads, repairs and completes them; the
 * others change records through LevelRecords, UserProfile or NewestLevelCounts afterwards.
 * RecordOf gives the object and LevelRow the stored row, so a change that reaches just one of them
 * is noticed.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>What the game keeps of each level on the map: result, lost tries and counters.</summary>
public sealed class LevelRecordTests : ProfileTest
{
    [Fact]
    public void A_worse_result_keeps_the_best_values_and_takes_the_rest()
    {
        Start();
        LevelRecords.Update(
            new LevelRecord
            {
                LevelNo = 1,
                LevelStar = 3,
                LevelScore = 900,
                RemainingMoves = 4,
                LevelRetry = 2,
                FirstWinTime = "a",
            },
            eventName: ""
        );

        // Stars and score keep the higher value, 3 and 900, but moves and win time come from this
        // later result. It sets no LevelRetry, and the 2 lost tries must survive that.
        LevelRecords.Update(
            new LevelRecord
            {
                LevelNo = 1,
                LevelStar = 1,
                LevelScore = 500,
                RemainingMoves = 9,
                FirstWinTime = "b",
            },
            eventName: ""
        );

        var record = RecordOf(1);
        Assert.Equal((3, 900), (record.LevelStar, record.LevelScore));
        Assert.Equal((9, 2, "b"), (record.RemainingMoves, record.LevelRetry, record.FirstWinTime));

        var row = LevelRow(1);
        Assert.Equal("3", row.Attribute("LevelStar")!.Value);
        Assert.Equal("900", row.Attribute("LevelScore")!.Value);
        Assert.Equal("b", row.Attribute("CompTime")!.Value);
    }

    [Fact]
    public void Rows_with_gaps_and_faults_are_read_with_defaults()
    {
        // Rows without a readable number are dropped, the missing levels 1, 3 and 4 are added, and
        // the list is put in order. The highest number left, 5, becomes the last unlocked level.
        Write(
            "LevelData.xml",
            """
            <Levels><level LevelNo="5" LevelStar="x"/><level LevelNo="2" LevelScore="70"/><level LevelNo="?"/><level/></Levels>
            """
        );
        Start();
        Assert.Equal([1, 2, 3, 4, 5], LevelRecords.Road.Select(r => r.LevelNo));
        Assert.Equal(5, UserProfile.LastUnlockedLevel);

        var record = RecordOf(2);
        Assert.Equal((70, 1), (record.LevelScore, record.Status));
        Assert.Equal(("M", 1), (record.LevelType, record.EpisodeNumber));
        // Level 3 had no row, so this shows that added records are written to the file too.
        Assert.Equal("0", LevelRow(3).Attribute("TrophyStatus")!.Value);
    }

    /// <param name="file">What is stored: no level, or one that does not exist.</param>
    /// <param name="newest">The level that the player has reached then; 0 stands for the last one of the game.</param>
    /// <param name="beyond">How many records there are after it.</param>
    [Theory]
    [InlineData("<Levels/>", 1, 0)]
    [InlineData("<Levels><level LevelNo=\"2000000000\"/></Levels>", 0, 1)]
    public void The_highest_level_is_always_one_that_exists(string file, int newest, int beyond)
    {
        Write("LevelData.xml", file);
        Start();
        // LevelAt turns the 0 of the test data into the number of the last level.
        var last = LastEpisode.LevelAt(newest);
        Assert.Equal(last, UserProfile.LastUnlockedLevel);
        // The gap up to 2000000000 must not be filled: there is one record more than the game has
        // levels.
        Assert.Equal(last + beyond, LevelRecords.Road.Count);
        Assert.NotNull(RecordOf(last));
    }

    [Fact]
    public void Counters_go_to_the_newest_level()
    {
        Start();
        LevelRecords.Add(2, eventName: "");
        // Newest and current level differ on purpose, so that a counter put on the level being
        // played would be noticed.
        UserProfile.SetLastUnlockedLevel(2);
        UserProfile.SetCurrentLevel(1);

        // "9_2" stands for nine hammers left, and two used. The player has two of each power by now.
        var record = RecordOf(2);
        record.HammerPower = "9_2";
        record.RainbowPower = "";
        NewestLevelCounts.AddPower(PowerIds.Hammer);
        NewestLevelCounts.AddPower(PowerIds.ColourBomb);
        NewestLevelCounts.AddClipForRescue();
        NewestLevelCounts.AddCoinsSpent(12);
        // The first number is replaced by what the player owns, and the second goes up by one:
        // "9_2" becomes "2_3". An empty text counts as none used and becomes "2_1".
        Assert.Equal(("2_3", "2_1"), (record.HammerPower, record.RainbowPower));
        Assert.Equal((1, 1), (record.BarPowersUsed, record.BoostsUsed));
        Assert.Equal((1, 1), (record.RescuesForClips, record.ClipsSeen));
        // AddCoinsSpent only notes the 12 coins. It takes none from the wallet, so the balance
        // noted with them is still that of a new player.
        Assert.Equal((12, NewPlayer.Coins), (record.CoinsSpent, record.CoinBalance));
        Assert.Equal("12", LevelRow(2).Attribute("TotalCoinsSpend")!.Value);

        // What is spent in a tournament does not count for the map.
        TimedEvents.Instance.EnterTournament();
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        NewestLevelCounts.AddCoinsSpent(12);
        Assert.Equal(12, record.CoinsSpent);
    }

    [Fact]
    public void New_levels_open_to_those_who_had_finished_the_game()
    {
        Start();
        var last = LastEpisode.Level;
        Assert.Equal(last, Settings.GetInt("TotalLevelBeforeUpdate"));
        // A score on the last level marks the game as finished.
        LevelRecords.Update(new LevelRecord { LevelNo = last, LevelScore = 10 });
        UserProfile.SetLastUnlockedLevel(last);

        // The next version of the game has forty levels more.
        const int added = 40;
        // The new total has to be set before the unlocking, which compares it with the stored one.
        // Just the first of the forty levels opens, and the stored total then moves up, so that
        // the same levels do not count as new again.
        UserProfile.SetTotalLevels(last + added);
        LaterAdditions.UnlockFirstNewLevel();
        Assert.Equal(last + 1, UserProfile.LastUnlockedLevel);
        Assert.NotNull(RecordOf(last + 1));
        Assert.Equal(last + added, Settings.GetInt("TotalLevelBeforeUpdate"));
    }

    [Fact]
    public void Another_account_starts_at_level_1()
    {
        Start();
        LevelRecords.Add(2, eventName: "");
        // Level 1 is made anew at once, in memory and in the file, so the map is not left without
        // a level.
        LevelRecords.DeleteRoad();
        Assert.Equal([1], LevelRecords.Road.Select(r => r.LevelNo));
        Assert.Single(Read("LevelData.xml").Root!.Elements("level"));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
    }

    /// <summary>
    /// The exclamation mark checks nothing at run time: a missing record comes back as null, which
    /// is why some tests assert that it is there.
    /// </summary>
    private static LevelRecord RecordOf(int level) => LevelRecords.Find(level, eventName: "")!;
}
