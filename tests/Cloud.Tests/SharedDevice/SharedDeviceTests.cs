using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>Players who take turns on one device end with the same as on devices of their own.</summary>
public sealed class SharedDeviceTests : DevicesTest
{
    /// <summary>The tournament for blasts has just begun. It runs until Thursday.</summary>
    private static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc);

    private const int Hour = 3600,
        AfterTheEnd = 90 * Hour;

    /// <summary>Ann's level. Tournaments of the leagues are for players who have come so far.</summary>
    private const int Level = 60;

    /// <summary>The most that Ann has paid at once.</summary>
    private const float HighestPrice = 4.5f;

    private static readonly Person Ann = new("700000000000001", "Ann", "neighbour-1"),
        Ben = new("700000000000002", "Ben", "neighbour-2");

    /// <summary>
    /// How settings begin that need not be the same when a player returns, or on another device. If a new setting is
    /// one of these, the tests below name it.
    /// </summary>
    private static readonly string[] NotCompared =
    [
        // They belong to the device.
        "DefaultLanguage",
        "fbase_",
        // They say who plays.
        "UserUniqueId",
        "Facebook",
        "AvatarID",
        // They grow with each start and each moment.
        "SessionCount",
        "NewSessionCount",
        "MaxSessionCount",
        "TrustedTime",
        "DailyBonusTimeStamp",
        "MegaBonusLaunchTimeStamp",
        // What the leagues have explained, and where the cloud has put the player.
        "League_Firstlaunch",
        "Show_PreviousLevel_Help",
        "Slot",
    ];

    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    protected override bool TakesCloudTables => false;

    [Fact]
    public void Everything_of_a_player_returns()
    {
        BeginAsAnn("shared");
        var before = StoredSettings();
        LogIn(Ben);
        LogIn(Ann);
        AssertSame(before, StoredSettings());
    }

    [Fact]
    public void Who_is_new_begins_as_on_a_device_of_their_own()
    {
        Time.SetDeviceTime(Monday);
        Play("own");
        LogIn(Ben);
        Sync();
        var expected = StoredSettings();

        // Another Ben, whom the cloud does not know yet.
        BeginAsAnn("shared");
        LogIn(new Person("700000000000003", "Ben", "neighbour-2"));
        Sync();
        AssertSame(expected, StoredSettings());
    }

    [Fact]
    public void A_late_answer_about_a_place_gives_the_next_player_nothing() =>
        AssertLateAnswersGiveNothing(_ =>
            LeagueJoining.JoinOrResume(Blasts.TournamentId, LeagueTournamentType.Blast, _ => { })
        );

    [Fact]
    public void A_late_answer_about_tournaments_gives_the_next_player_nothing() =>
        AssertLateAnswersGiveNothing(_ => LeagueSearch.Search());

    [Fact]
    public void A_late_answer_about_levels_gives_the_next_player_nothing() =>
        AssertLateAnswersGiveNothing(ann =>
        {
            // Ann's levels are still to be taken over from a row that has ended.
            Settings.SetText("RowsToInherit", ann);
            LevelDownload.Sync();
        });

    [Fact]
    public void A_late_answer_about_an_erasure_erases_nothing_of_the_next_player() =>
        AssertLateAnswersGiveNothing(_ => ErasureRequestSender.Instance.RequestErasure(_ => { }));

    [Fact]
    public void Lives_wins_league_and_place_are_their_players_alone()
    {
        BeginAsAnn("shared");
        var lives = new SceneObject("lives").Add<LifeController>();
        Stage.Step();
        lives.TakeLife();
        Assert.Equal(LifeController.MaxLivesCount - 1, lives.LivesCount);

        LogIn(Ben);
        Assert.Equal(LeagueType.Bronze, LeagueManager.Instance.League);
        Assert.Equal(0f, PayingPlayers.Instance.HighestPaidPrice);
        Assert.Equal(LifeController.MaxLivesCount, lives.LivesCount);
        Assert.Equal(0, TrophyTournamentManager.Instance.Streak.ShownWins);
        Assert.False(Blasts.IsRunning);
        Assert.Equal(0, Blasts.TournamentId);

        LogIn(Ann);
        Assert.Equal(LifeController.MaxLivesCount - 1, lives.LivesCount);
        Assert.Equal(3, TrophyTournamentManager.Instance.Streak.ShownWins);
        Assert.True(Blasts.IsRunning);
    }

    /// <summary>The tournament that Ann leads ends while Ben plays.</summary>
    [Fact]
    public void A_prize_waits_for_its_player()
    {
        BeginAsAnn("shared");
        LogIn(Ben);
        Time.Advance(AfterTheEnd);
        Stage.Run(2);
        Assert.False(Blasts.HasWonPrize);

        PlayAgain();
        LogIn(Ann);
        Assert.Equal(LeagueType.Silver, LeagueManager.Instance.League);
        Assert.Equal(HighestPrice, PayingPlayers.Instance.HighestPaidPrice);
        Assert.True(Blasts.HasWonPrize);
        Assert.Equal(1, Blasts.PlayerRank);
        var coins = Wallet.Balance;
        Blasts.ClaimPrize(null);
        Stage.Run(1);
        LeagueResult.Apply();
        Assert.True(Wallet.Balance > coins);
        Assert.Equal(LeagueType.Gold, LeagueManager.Instance.League);
    }

    /// <summary>
    /// Ann leaves nine hammers on a shared device, comes further on one of her own, and returns: the row under which
    /// she left them has ended.
    /// </summary>
    [Fact]
    public void Powers_are_still_there_when_another_row_goes_on()
    {
        Play("shared");
        LogIn(Ann);
        OwnedPowers.SetCount(PowerIds.Hammer, 9);
        var here = UserProfile.PlayerId;
        LogIn(Ben);

        Play("own");
        Win(score: 300);
        LogIn(Ann);
        Sync();
        var (goesOn, coins) = (UserProfile.PlayerId, Wallet.Balance);
        Assert.NotEqual(here, goesOn);

        Play("shared");
        LogIn(Ann);
        Assert.Equal(goesOn, UserProfile.PlayerId);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        Assert.Equal(9, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal(coins, Wallet.Balance);
    }

    private void LogIn(Person who)
    {
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = who;
        FacebookManager.Instance.Login();
        Stage.Run(4);
    }

    /// <summary>Settings of the player who plays now.</summary>
    private Dictionary<string, object> StoredSettings()
    {
        // Keys with this ending say when one of the player's files was written last.
        const string timeOfFile = "-New";
        Settings.Save();
        return SettingsFormat
            .Parse(File.ReadAllText(Path.Combine(Stage.DataFolder!, "settings.json")))
            .Where(one =>
                !Array.Exists(NotCompared, one.Key.StartsWith)
                && !one.Key.EndsWith(timeOfFile)
                && one.Value is not (0 or "" or "NA")
            )
            .ToDictionary();
    }

    private static void AssertSame(Dictionary<string, object> expected, Dictionary<string, object> actual)
    {
        var difference = string.Join(
            '\n',
            expected
                .Keys.Union(actual.Keys)
                .Order(StringComparer.Ordinal)
                .Where(key => !Equals(expected.GetValueOrDefault(key), actual.GetValueOrDefault(key)))
                .Select(key =>
                    $"{key}: {expected.GetValueOrDefault(key, "none")} > {actual.GetValueOrDefault(key, "none")}"
                )
        );
        Assert.True(difference.Length == 0, difference);
    }

    /// <summary>Ann has come far, leads a tournament, and has something of everything.</summary>
    private void BeginAsAnn(string device)
    {
        Time.SetDeviceTime(Monday);
        Play(device);
        LogIn(Ann);
        while (UserProfile.LastUnlockedLevel < Level)
            Win(score: 300, stars: 3);
        LeagueManager.Instance.PlayerLeague.MoveTo(LeagueType.Silver);
        LeagueInCloud.Send(LeagueType.Silver);
        Sync();
        EventCredits.OnLevelWon(WonLevels.Of(Level, blasts: 30));
        Stage.Run(1);
        Blasts.AddScore(5000);
        new WinStreak(Wins: 3, LastLevel: Level - 1).Store();
        Settings.SetFloat("HighestPayAmount", HighestPrice);
        Settings.SetInt(EpisodeRewards.TakenKey(1), 0);
        Settings.SetInt(PowerStatus.Key(PowerIds.Hammer), 1);
        Stage.Run(1);
        Sync();
    }

    /// <summary>What was asked for Ann is answered once Ben plays.</summary>
    /// <param name="ask">Gets Ann's id.</param>
    private void AssertLateAnswersGiveNothing(Action<string> ask)
    {
        BeginAsAnn("shared");
        var ann = UserProfile.PlayerId;
        Online.Switches.Delay = 0.7;
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = Ben;
        FacebookManager.Instance.Login();

        // Again and again, until Ben takes over.
        for (var left = 100; left > 0 && UserProfile.PlayerId == ann; left--)
        {
            ask(ann);
            Stage.Run(0.1f);
        }

        Stage.Run(5);
        Assert.NotEqual(ann, UserProfile.PlayerId);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(LeagueType.Bronze, LeagueManager.Instance.League);
        Assert.Equal(0, Blasts.TournamentId);
        Assert.False(ErasureRequest.IsPending);
        Assert.False(Settings.Has(LeagueTournaments.KindKey));
    }
}
