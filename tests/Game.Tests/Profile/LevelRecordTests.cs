using Pelloria.Engine;
using Xunit;
using Field = Pelloria.Game.UserProfile.LevelCounter;

namespace Pelloria.Game.Tests.Profile;

public sealed class LevelRecordTests : ProfileTest
{
    [Fact]
    public void A_worse_result_keeps_the_best_values_and_takes_the_rest()
    {
        Start();
        Profile.UpdateLevelRecord(
            new LevelRecord
            {
                LevelNo = 1,
                LevelStar = 3,
                LevelScore = 900,
                RemainingMoves = 4,
                LevelRetry = 2,
                CompTime = "a",
            },
            true,
            ""
        );
        Profile.UpdateLevelRecord(
            new LevelRecord
            {
                LevelNo = 1,
                LevelStar = 1,
                LevelScore = 500,
                RemainingMoves = 9,
                CompTime = "b",
            },
            true,
            ""
        );
        var record = Profile.GetLevelRecord(1, "")!;
        Assert.Equal(
            (3, 900, 9, 2, "b"),
            (record.LevelStar, record.LevelScore, record.RemainingMoves, record.LevelRetry, record.CompTime)
        );
        var row = LevelRow(1);
        Assert.Equal(
            ("3", "900", "b"),
            (row.Attribute("LevelStar")!.Value, row.Attribute("LevelScore")!.Value, row.Attribute("CompTime")!.Value)
        );
    }

    [Fact]
    public void Rows_with_gaps_and_faults_are_read_with_defaults()
    {
        Write(
            "LevelData.xml",
            """
            <Levels><level LevelNo="5" LevelStar="x"/><level LevelNo="2" LevelScore="70"/><level LevelNo="?"/><level/></Levels>
            """
        );
        Start();
        Assert.Equal([1, 2, 3, 4, 5], UserProfile.LevelRecords.Select(r => r.LevelNo));
        Assert.Equal(5, UserProfile.LastUnlockedLevel);
        Assert.Equal(
            (70, 1, "M", 1),
            (
                Profile.GetLevelRecord(2, "")!.LevelScore,
                Profile.GetLevelRecord(2, "")!.status,
                Profile.GetLevelRecord(2, "")!.LevelType,
                Profile.GetLevelRecord(2, "")!.EpisodeNumber
            )
        );
        Assert.Equal("0", LevelRow(3).Attribute("TrophyStatus")!.Value);
    }

    [Theory]
    [InlineData("<Levels/>", 1, 0)]
    [InlineData("<Levels><level LevelNo=\"2000000000\"/></Levels>", 0, 1)]
    public void The_highest_level_is_always_one_that_exists(string file, int last, int beyond)
    {
        Write("LevelData.xml", file);
        Start();
        last = LastEpisode.LevelAt(last);
        Assert.Equal(last, UserProfile.LastUnlockedLevel);
        Assert.Equal(last + beyond, UserProfile.LevelRecords.Count);
        Assert.NotNull(Profile.GetLevelRecord(last, ""));
    }

    [Fact]
    public void A_lost_try_counts_once_in_record_and_file_until_the_level_is_won()
    {
        Start();
        Profile.CountLostTry(1, "");
        Profile.CountLostTry(1, "");
        Assert.Equal(2, Profile.GetLevelRecord(1, "")!.LevelRetry);
        Assert.Equal("2", LevelRow(1).Attribute("LevelRetry")!.Value);
        Profile.UpdateLevelRecord(new LevelRecord { LevelNo = 1, LevelScore = 10 }, true, "");
        Profile.CountLostTry(1, "");
        Restart();
        Assert.Equal(2, Profile.GetLevelRecord(1, "")!.LevelRetry);
    }

    [Fact]
    public void Counters_go_to_the_newest_level()
    {
        Start();
        Profile.AddLevelRecord(2, "");
        UserProfile.SetLastUnlockedLevel(2);
        UserProfile.SetCurrentLevel(1);
        var record = Profile.GetLevelRecord(2, "")!;
        record.HammerPower = "9_2";
        record.RainbowPower = "";
        Profile.AddToCounter(Field.HammerPower, 1);
        Profile.AddToCounter(Field.RainbowPower, 1);
        Profile.AddToCounter(Field.FreeRescue, 1);
        Profile.AddToCounter(Field.TotalCoinsSpend, 12);
        Assert.Equal(("2_3", "2_1"), (record.HammerPower, record.RainbowPower));
        Assert.Equal(
            (1, 1, 1, 1, 12),
            (
                record.TotalUsedInGamePower,
                record.TotalUsedBoostPower,
                record.FreeRescue,
                record.TotalAdSeen,
                record.TotalCoinsSpend
            )
        );
        Assert.Equal(20, record.CoinBalance);
        Assert.Equal("12", LevelRow(2).Attribute("TotalCoinsSpend")!.Value);
        TournamentManager.Instance.Enter();
        TournamentManager.Instance.Activate(TournamentType.Level_5);
        Profile.AddToCounter(Field.TotalCoinsSpend, 12);
        Assert.Equal(12, record.TotalCoinsSpend);
    }

    [Fact]
    public void New_levels_open_to_those_who_had_finished_the_game()
    {
        Start();
        var last = LastEpisode.Level;
        Assert.Equal(last, Settings.GetInt("TotalLevelBeforeUpdate"));
        Profile.UpdateLevelRecord(new LevelRecord { LevelNo = last, LevelScore = 10 }, true, "");
        UserProfile.SetLastUnlockedLevel(last);
        UserProfile.SetTotalLevels(last + 40);
        Profile.UnlockFirstNewLevel();
        Assert.Equal(last + 1, UserProfile.LastUnlockedLevel);
        Assert.NotNull(Profile.GetLevelRecord(last + 1, ""));
        Assert.Equal(last + 40, Settings.GetInt("TotalLevelBeforeUpdate"));
    }

    [Fact]
    public void Another_account_starts_at_level_1()
    {
        Start();
        Profile.AddLevelRecord(2, "");
        Profile.DeleteLevelRecords();
        Assert.Equal([1], UserProfile.LevelRecords.Select(r => r.LevelNo));
        Assert.Single(Read("LevelData.xml").Root!.Elements("level"));
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
    }

    [Fact]
    public void Tournament_levels_have_records_of_their_own()
    {
        Start();
        Profile.LoadEventLevelRecords("Level_5");
        Assert.Equal((1, 1), (UserProfile.LastUnlockedEventLevel, Profile.GetLastEventLevel("Level_5")));
        for (var level = 2; level <= 7; level++)
            Profile.UpdateLevelRecord(new LevelRecord { LevelNo = level, Theme = "Level_5" }, true, "Level_5");
        Profile.BeginEvent("Level_5", 5);
        Assert.Equal((5, 7), (UserProfile.LastUnlockedEventLevel, Profile.GetLastEventLevel("Level_5")));
        Profile.CountLostTry(7, "Level_5");
        Assert.Equal("1", LevelRow(7, "Theme_LevelData.xml").Attribute("LevelRetry")!.Value);
        Assert.Equal([1], UserProfile.LevelRecords.Select(r => r.LevelNo));

        Settings.SetInt("StarTournamentScore_Level_5", 3);
        Assert.Equal(
            7,
            Read("Theme_LevelData.xml").Root!.Elements("level").Count(r => r.Attribute("Theme")!.Value == "Level_5")
        );
        Profile.ForgetFiveLevels();
        Assert.DoesNotContain(Read("Theme_LevelData.xml").Root!.Elements("level"), r =>
            r.Attribute("Theme")!.Value == "Level_5"
        );
        Assert.False(Settings.Has("StarTournamentScore_Level_5"));
    }

    [Fact]
    public void Only_one_of_two_level_tournaments_ends_its_repeat()
    {
        Start();
        TournamentManager.Instance.Activate(TournamentType.Level_10);
        TournamentManager.Instance.Activate(TournamentType.Level_5);
        TournamentManager.Instance.EndLevelTournament();
        Assert.Equal([TournamentType.Level_10], TournamentManager.Instance.RunningEvents);
    }
}
