using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The network goes while the game starts, or while somebody logs in.</summary>
public sealed class LostNetworkTests : WindowPlayTest
{
    /// <summary>Social accounts of two players.</summary>
    private static readonly Person Ann = new("4711", "Ann", "neighbour-1"),
        Ben = new("4712", "Ben", "neighbour-1");

    /// <summary>What a session needs from the cloud.</summary>
    private sealed record Needs(bool IsSynchronised, Phase League, bool HasTrophies);

    /// <summary>Stores whether the event for wins in a row has been found: 1 or 0.</summary>
    private const string TrophiesKey = "TrophyTournamentStarted";

    /// <summary>How far the player is in the tournament of the league.</summary>
    private static Phase League =>
        LeagueManager.Instance.Entry.IsOpen ? Phase.Entry
        : LeagueTournaments.Current is { IsRunning: true } ? Phase.Running
        : Phase.None;

    /// <summary>It fails for four seconds, at each step of a start with slow answers.</summary>
    /// <param name="isSocial">The player is logged in to a social account.</param>
    /// <param name="league">The player is in the tournament of the league, or can still get in.</param>
    [Theory]
    [InlineData(false, Phase.Entry)]
    [InlineData(false, Phase.Running)]
    [InlineData(true, Phase.Running)]
    public void Whenever_the_network_fails_the_session_gets_all_that_it_needs(bool isSocial, Phase league)
    {
        const int enoughToGetIn = 100;
        HasEvents = true;
        // The cloud of a player with a name outlives a restart.
        Player = "me";
        OpenMap(60);
        if (isSocial)
            LogIn(Ann);
        Stage.Run(4);
        if (league == Phase.Running)
            LeagueManager.Instance.Entry.Points.Add(enoughToGetIn);
        Stage.Run(2);

        var expected = new Needs(IsSynchronised: true, league, HasTrophies: true);
        List<string> faults = [];
        for (var moment = 1f; moment < 5; moment += 0.8f)
        {
            // The event for wins in a row is found anew each time.
            Settings.SetInt(TrophiesKey, 0);
            Restart();
            Online.Switches.Delay = 1;
            GameStart.Open();
            Until(() => UserProfile.Instance != null);
            LoseNetworkAfter(moment);

            Stage.Run(60);
            var found = new Needs(SyncState.HasCompleted, League, Settings.GetInt(TrophiesKey) == 1);
            if (found != expected)
                faults.Add($"After {moment:0.0} s: {found}");

            // With all that there is the game has nothing more to ask.
            var asked = Online.Current.History.Count;
            Stage.Run(60);
            if (Online.Current.History.Count > asked)
                faults.Add($"After {moment:0.0} s: {Online.Current.History.Last()}, though all is there");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Ann has won 29 levels elsewhere, and logs in here. An e-mail login that could not be asked for says so, and is
    /// tried again.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whenever_the_network_fails_during_a_login_the_progress_comes(bool isByMail)
    {
        const string address = "ann@mail.com",
            secret = "four and 4";
        const int won = 29;
        Player = "elsewhere";
        OpenMap(won + 1);
        if (isByMail)
        {
            MailSignUp.SignUp(address, secret);
            Stage.Run(2);
            ConfirmAddress();
        }

        TakeAccount();
        Stage.Run(10);
        List<string> faults = [];
        for (var moment = 0.3f; moment < 6; moment += 0.9f)
        {
            Player = FormattableString.Invariant($"here {moment:0.0}");
            OpenMap(3);
            Stage.Run(5);
            Online.Switches.Delay = 1;
            TakeAccount();
            LoseNetworkAfter(moment);
            if (isByMail && MailAccount.Address != address)
                TakeAccount();

            Stage.Run(40);
            var state = (
                Level: UserProfile.LastUnlockedLevel,
                Won: LevelRecords.Road.Count(one => one.LevelStar > 0),
                IsInputOpen: InputController.IsInputEnabled
            );
            if (state != (won + 1, won, true))
                faults.Add($"{Player}: {state}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void TakeAccount()
        {
            if (isByMail)
                MailLogin.LogIn(address, secret);
            else
                LogIn(Ann);
        }
    }

    /// <summary>
    /// Otherwise the player's second device, which goes by what the account knows, would lack the win.
    /// </summary>
    [Theory]
    [InlineData("offline")]
    [InlineData("fail 2 save level")]
    [InlineData("offline; fail 1 save levels")]
    public void A_win_that_the_network_missed_is_told_soon(string fault)
    {
        OpenMap(10);
        Stage.Run(20);
        StartLevel();
        Online.Switches.Read(fault);
        Win(stars: 3, score: 1000);
        Stage.Run(2);

        Online.Switches.IsOffline = false;
        Stage.Run(30);
        Assert.Equal(3, StarsInCloud(10));
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
    }

    [Fact]
    public void A_better_result_is_told_although_a_worse_one_arrived_meanwhile()
    {
        OpenMap(10);
        Stage.Run(20);
        var record = LevelRecords.Find(5, "")!;

        // The first result is on its way when the better one meets no network.
        Online.Switches.Delay = 3;
        LevelUpload.Update(record);
        Online.Switches.Delay = 0;
        Online.Switches.IsOffline = true;
        record.LevelStar = 3;
        LevelUpload.Update(record);
        Stage.Run(5);

        Online.Switches.IsOffline = false;
        Stage.Run(30);
        Assert.Equal(3, StarsInCloud(5));
    }

    [Theory]
    [InlineData("offline")]
    [InlineData("fail 1 save profile")]
    public void Spent_coins_that_the_network_missed_are_told_soon(string fault)
    {
        OpenMap(10, coins: 50);
        Stage.Run(20);
        Online.Switches.Read(fault);
        Wallet.Spend(30, updatesCloud: true);
        Stage.Run(2);

        Online.Switches.IsOffline = false;
        Stage.Run(15);
        Assert.Equal(50 - 30, RowOf("PL_UserProfile", [])?.Number("Gold"));
    }

    /// <summary>
    /// Ben's login was cut off when the game ended. Ann plays on, without a network at first. When that comes, his
    /// login must not go on by itself: he has to log in again.
    /// </summary>
    /// <param name="isInLevel">The network comes while she plays a level; otherwise as she taps "Play".</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_login_that_was_cut_off_does_not_go_on_when_the_network_returns(bool isInLevel)
    {
        Player = "me";
        OpenMap(10);
        LogIn(Ann);
        Stage.Run(4);
        Online.Switches.Delay = 1;
        LogIn(Ben);
        Stage.Run(0.5f);

        // The game ends, and starts without a network.
        Restart();
        Online.Switches.IsOffline = true;
        GameStart.Open();
        Until(() => UserProfile.Instance != null && Top == ScreenNames.Map);
        Stage.Run(3);
        UserProfile.SetCurrentLevel(10);
        if (isInLevel)
            StartLevel();
        else
            OpenLevelWindow();
        Online.Switches.IsOffline = false;
        Stage.Run(0.2f);
        if (!isInLevel)
            Tap("btn-play");

        // Nobody takes her out of her level, and the win is hers.
        Stage.Run(15);
        Assert.Equal("GamePlay", Top);
        Win(stars: 3, score: 1000);
        ToMap();
        Stage.Run(5);
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
        Assert.Equal(Ann.Id, FacebookManager.Instance.MyId);

        // Each of them finds what is theirs.
        LogIn(Ben);
        Stage.Run(5);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        LogIn(Ann);
        Stage.Run(5);
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
    }

    private static void LogIn(Person who)
    {
        FacebookManager.Instance.Logout();
        Online.Switches.ForcedLogin = who;
        FacebookManager.Instance.Login();
    }

    private static void ConfirmAddress()
    {
        var link = Online.Current.World.Letters.All().First(letter => letter.Link.Length > 0).Link;
        Assert.True(Online.Current.Services.Mail.Follow(link).Result);
    }

    /// <summary>The network fails for four seconds.</summary>
    private void LoseNetworkAfter(float seconds)
    {
        Stage.Run(seconds);
        Online.Switches.IsOffline = true;
        Stage.Run(4);
        Online.Switches.IsOffline = false;
    }

    private static double? StarsInCloud(int level) =>
        RowOf("PL_LevelData", new Row { ["LevelNo"] = level })?.Number("LevelStar");

    /// <summary>The player's row in a table.</summary>
    /// <param name="key">What the key needs besides the player's id.</param>
    private static Row? RowOf(string table, Row key) =>
        Online.Current.Services.Tables.Load(table, new Row(key) { ["Unique_Id"] = UserProfile.PlayerId }).Result;
}
