/*
 * Tests in which the simulated network turns slow, fails or goes away at a chosen moment, and the
 * game must still end up with the right progress. Each one opens a map, sets Online.Switches, lets
 * staged time pass with Stage.Run and then looks at the profile, the league or the rows in the
 * cloud. A switch is set before the step it should disturb, because that step sends its requests
 * under it. After the network is back, the tests only let time pass or let the player act again,
 * so the game has to catch up by itself.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The network goes while the game starts, or while somebody logs in.</summary>
public sealed class LostNetworkTests : WindowPlayTest
{
    private const string Ann = "4711",
        Ben = "4712";

    /// <summary>
    /// An open entry is asked for first, so it counts as "getting in" even if a league is running
    /// too. No league, or one that has stopped, gives "none".
    /// </summary>
    private static string League =>
        LeagueManager.Instance.IsEntryOpen ? "getting in"
        : LeagueManager.Running is { IsRunning: true } ? "in"
        : "none";

    /// <summary>
    /// Login takes no id: the person comes from LogsInAs, which must therefore be set before it.
    /// Whoever was logged in is logged out first.
    /// </summary>
    private static void LogIn(string id)
    {
        FacebookManager.Instance.Logout();
        Online.Switches.LogsInAs = new Person(id, $"P{id}", "neighbour-1");
        FacebookManager.Instance.Login();
    }

    /// <summary>
    /// Takes the first letter that has a link and throws if there is none, so the sign-up needs
    /// staged time before this call.
    /// </summary>
    private static void ConfirmAddress() =>
        Assert.True(
            Online
                .Current.Services.Mail.Follow(
                    Online.Current.World.Letters.All().First(letter => letter.Link.Length > 0).Link
                )
                .Result
        );

    /// <summary>For four seconds, at each step of a start with slow answers.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void Whenever_the_network_fails_the_session_gets_all_that_it_needs(bool isSocial, bool hasPlace)
    {
        (HasEvents, Player) = (true, "me");
        OpenMap(60);
        if (isSocial)
            LogIn(Ann);
        Stage.Run(4);
        if (hasPlace)
            LeagueManager.Instance.AddEntryScore(100);
        Stage.Run(2);
        // Faults are gathered over all moments, so that one bad moment does not hide the others.
        List<string> faults = [];
        // The network goes 1.0, 1.8, 2.6, 3.4 and 4.2 seconds after the profile exists, not after
        // the call that opens the game.
        for (var moment = 1f; moment < 5; moment += 0.8f)
        {
            // The one for wins in a row is found anew each time.
            Settings.SetInt("TrophyTournamentStarted", 0);
            Restart();
            Online.Switches.Delay = 1;
            GameStart.Open();
            Until(() => UserProfile.Instance != null);
            Stage.Run(moment);
            Online.Switches.Offline = true;
            Stage.Run(4);
            Online.Switches.Offline = false;
            Stage.Run(60);
            // By now the game has had a minute with the network. The count of requests is kept to
            // see whether the next minute adds any.
            var (asked, state) = (
                Online.Current.History.Count,
                (CloudGateway.Instance.IsFirstSyncDone, League, Settings.GetInt("TrophyTournamentStarted"))
            );
            Stage.Run(60);
            if (state != (true, hasPlace ? "in" : "getting in", 1))
                faults.Add($"After {moment:0.0} s: {state}");
            // A game that has everything must be quiet: even one more request in the second minute
            // is a fault.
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
        Player = "elsewhere";
        OpenMap(30);
        if (isByMail)
        {
            CloudGateway.Instance.SignUpByMail(address, secret);
            Stage.Run(2);
            ConfirmAddress();
        }

        TakeAccount();
        Stage.Run(10);
        List<string> faults = [];
        // Seven rounds, from 0.3 to 5.7 seconds after the login was asked for.
        for (var moment = 0.3f; moment < 6; moment += 0.9f)
        {
            // Each round has a player name of its own, such as "here 0.3", so that progress
            // fetched in one round cannot pass for that of the next.
            Player = FormattableString.Invariant($"here {moment:0.0}");
            OpenMap(3);
            Stage.Run(5);
            Online.Switches.Delay = 1;
            TakeAccount();
            Stage.Run(moment);
            Online.Switches.Offline = true;
            Stage.Run(4);
            Online.Switches.Offline = false;
            // Without the address the e-mail login did not get through, and is asked for once
            // more. A social login gets no second try here.
            if (isByMail && UserProfile.UserEmail != address)
                TakeAccount();
            Stage.Run(40);
            var state = (
                UserProfile.LastUnlockedLevel,
                UserProfile.LevelRecords.Count(one => one.LevelStar > 0),
                InputController.IsInputEnabled
            );
            // Level 30 is open and 29 are won, as elsewhere, instead of the 3 opened here. Input
            // must be enabled again as well.
            if (state != (30, 29, true))
                faults.Add($"{Player}: {state}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void TakeAccount()
        {
            if (isByMail)
                CloudGateway.Instance.LogInByMail(address, secret);
            else
                LogIn(Ann);
        }
    }

    /// <summary>A second device goes by what the account knows.</summary>
    [Theory]
    [InlineData("offline")]
    [InlineData("fail 2 save level")]
    [InlineData("offline; fail 1 save levels")]
    public void A_win_that_the_network_missed_is_told_soon(string fault)
    {
        OpenMap(10);
        Stage.Run(20);
        StartLevel();
        // A fault may have two parts: after "offline; fail 1 save levels" the network returns, but
        // a failure is still to come.
        Online.Switches.Read(fault);
        Win(stars: 3, score: 1000);
        Stage.Run(2);
        Online.Switches.Offline = false;
        Stage.Run(30);
        Assert.Equal(3, StarsInCloud(10));
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
    }

    [Fact]
    public void A_better_result_is_told_although_a_worse_one_arrived_meanwhile()
    {
        OpenMap(10);
        Stage.Run(20);
        var record = UserProfile.Instance.GetLevelRecord(5, "")!;
        // The first report is slow and still under way when the better result is made.
        Online.Switches.Delay = 3;
        CloudGateway.Instance.UpdateLevel(record);
        (Online.Switches.Delay, Online.Switches.Offline) = (0, true);
        // This changes the very object that was handed over before. The success of the first
        // report must not make the game forget the second, which fails offline.
        record.LevelStar = 3;
        CloudGateway.Instance.UpdateLevel(record);
        Stage.Run(5);
        Online.Switches.Offline = false;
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
        UserProfile.SpendCoins(30, updatesCloud: true);
        Stage.Run(2);
        Online.Switches.Offline = false;
        Stage.Run(15);
        // 50 coins less the 30 spent.
        Assert.Equal(20, RowOf("PL_UserProfile", [])?.Number("Gold"));
    }

    private static double? StarsInCloud(int level) =>
        RowOf("PL_LevelData", new Row { ["LevelNo"] = level })?.Number("LevelStar");

    /// <summary>
    /// Adds the id of the present player to the key, so the answer depends on who is logged in. It
    /// is null if there is no such row.
    /// </summary>
    private static Row? RowOf(string table, Row key) =>
        Online
            .Current.Services.Tables.Load(table, new Row(key) { ["Unique_Id"] = UserProfile.PlayerId })
            .GetAwaiter()
            .GetResult();

    /// <summary>
    /// Ben's login was cut off. Ann plays on without a network, and it comes in her level or as she taps "Play". He has
    /// to log in again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_takes_over_late(bool isInLevel)
    {
        Player = "me";
        OpenMap(10);
        LogIn(Ann);
        Stage.Run(4);
        Online.Switches.Delay = 1;
        LogIn(Ben);
        // Half a second is less than the delay of 1, so the restart comes before Ben's login is
        // answered.
        Stage.Run(0.5f);
        Restart();
        Online.Switches.Offline = true;
        GameStart.Open();
        Until(() => UserProfile.Instance != null && Top == ScreenNames.Map);
        Stage.Run(3);
        UserProfile.SetCurrentLevel(10);
        if (isInLevel)
            StartLevel();
        else
            OpenLevelWindow();
        Online.Switches.Offline = false;
        // Leaves a moment between the return of the network and the tap, so that a late login can
        // fall into it.
        Stage.Run(0.2f);
        if (!isInLevel)
            Tap("btn-play");
        Stage.Run(15);
        // Ann must still be in her level: a login that comes late may not throw her out.
        Assert.Equal("GamePlay", Top);
        Win(stars: 3, score: 1000);
        ToMap();
        Stage.Run(5);
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
        Assert.Equal(Ann, FacebookManager.Instance.MyId);
        LogIn(Ben);
        Stage.Run(5);
        // Ben starts at level 1, so nothing of Ann's win has gone to him.
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        LogIn(Ann);
        Stage.Run(5);
        Assert.Equal(11, UserProfile.LastUnlockedLevel);
        Assert.Equal(5, Lives.LivesCount);
    }
}
