/*
 * Checks the signs shown during waits, the player's id, the comparison of versions, the constants
 * read from the cloud, the reading of rewards and the change of accounts. Time passes only when a
 * test runs or steps the stage, so requests and delays are followed to a tenth of a second. Tests
 * of signs call MakeSigns first, because IsShown looks on the canvas that it installs. The tests
 * that need a running game call Start, and some then make the cloud fail or answer in small pages
 * through Online.Switches.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The gateway between the game and the cloud: the signs that the player sees meanwhile, their id, and the constants
/// with which the makers tune the game.
/// </summary>
public sealed class GatewayTests : ProfileTest
{
    /// <summary>
    /// Needs MakeSigns to have run: a missing canvas or sign throws here instead of counting as
    /// hidden.
    /// </summary>
    private static bool IsShown(string sign) => GameUIController.Instance.UICanvas!.Find(sign)!.ActiveSelf;

    /// <summary>Makes the signs that the gateway shows over everything, all hidden.</summary>
    private void MakeSigns()
    {
        var canvas = new SceneObject("canvas");
        foreach (
            var name in new[]
            {
                "CommonSync",
                "Facebook-Sync",
                "Facebook-Sync-Successful",
                "Facebook-Sync-Unsuccessful",
            }
        )
            new SceneObject(name, canvas).SetActive(false);
        GameUIController.Instance.UICanvas = canvas;
    }

    [Fact]
    public void The_sign_over_everything_goes_in_time_and_the_board_follows_a_second_later()
    {
        MakeSigns();
        const string sign = "CommonSync";
        CloudWait.Instance.Begin("coins", 15);
        Stage.Run(10);
        Assert.True(IsShown(sign) && !InputController.IsInputEnabled && !CloudWait.AllowsTouch);

        // Asked for again: the time counts from now.
        CloudWait.Instance.Begin("coins", 15);
        // This is 24.9 seconds after the first request but 14.9 after the second. A limit that
        // still counted from the first would have ended long ago.
        Stage.Run(14.9f);
        Assert.True(IsShown(sign));
        Stage.Run(0.2f);
        // At 15.1 seconds the sign is gone and input is back, but touches on the board stay
        // blocked for the rest of the extra second.
        Assert.True(!IsShown(sign) && InputController.IsInputEnabled && !CloudWait.AllowsTouch);

        // The next wait begins before that second is over, and has no end of its own.
        CloudWait.Instance.Begin("coins");
        CloudWait.Instance.End("coins");
        Stage.Run(0.9f);
        CloudWait.Instance.Begin("coins");
        // Long enough for the release due after the last End, and for the old limit of 15 seconds,
        // to strike. Neither may free the board during a wait without a limit.
        Stage.Run(20);
        Assert.False(CloudWait.AllowsTouch);

        // The player still waits for something else when this one ends.
        CloudWait.Instance.Begin("friends");
        // Waits are told apart by name, so ending one leaves the sign up for the other.
        CloudWait.Instance.End("coins");
        Assert.True(IsShown(sign));
        CloudWait.Instance.End("friends");
        // The extra second counts from the end of the last wait.
        Stage.Run(1.1f);
        Assert.True(CloudWait.AllowsTouch);
    }

    [Fact]
    public void Progress_becomes_a_failure_unless_it_arrives()
    {
        MakeSigns();
        // It has 30 seconds.
        SyncSigns.Instance.ShowProgress();
        Stage.Run(29);
        Assert.True(IsShown("Facebook-Sync"));
        // Now 30.1 seconds have passed, just over the limit.
        Stage.Run(1.1f);
        Assert.True(!IsShown("Facebook-Sync") && IsShown("Facebook-Sync-Unsuccessful"));

        Stage.Run(2);
        SyncSigns.Instance.ShowProgress();
        SyncSigns.Instance.ShowSuccess();
        Stage.Run(1.9f);
        Assert.True(IsShown("Facebook-Sync-Successful"));
        // Well past the 30 seconds of the second progress. Had success not called off its limit,
        // the sign of failure would have come up by now.
        Stage.Run(40);
        Assert.DoesNotContain(GameUIController.Instance.UICanvas!.Children, sign => sign.ActiveSelf);
    }

    [Fact]
    public void No_sign_lies_over_the_score_of_a_level()
    {
        MakeSigns();
        SyncSigns.Instance.ShowProgress();
        ScreenStack.Instance.PushScreen(new SceneObject(ScreenNames.Level));
        // Success must do two things while a level is open: take down the progress that was
        // already showing, and not put up a sign of its own.
        SyncSigns.Instance.ShowSuccess();
        Assert.DoesNotContain(GameUIController.Instance.UICanvas!.Children, sign => sign.ActiveSelf);

        ScreenStack.Instance.PopScreen();
        // The same call shows its sign once the level is gone, so it was the screen that held it
        // back.
        SyncSigns.Instance.ShowSuccess();
        Assert.True(IsShown("Facebook-Sync-Successful"));
    }

    [Fact]
    public void The_players_id_is_learnt_once_and_kept()
    {
        Start();
        List<RequestStatus> answers = [];
        Online.Switches.Offline = true;
        PlayerIdentity.Fetch(answers.Add);
        Online.Switches.Offline = false;
        PlayerIdentity.Fetch(answers.Add);
        Stage.Step();
        // No step runs between this call and the check, so the third answer must come at once,
        // from the id that is already known.
        PlayerIdentity.Fetch(answers.Add);
        Assert.Equal([RequestStatus.Failure, RequestStatus.Success, RequestStatus.Success], answers);
        var id = UserProfile.PlayerId;
        Assert.Equal(id, Settings.GetText("UserUniqueId"));
        // After a restart the id is there without another fetch.
        Restart();
        Assert.Equal(id, UserProfile.PlayerId);

        // The device gets the same id again unless it has been told to forget it.
        UserProfile.KeepId("");
        PlayerIdentity.Fetch(answers.Add);
        Stage.Step();
        Assert.Equal(id, UserProfile.PlayerId);
        UserProfile.KeepId("");
        // Emptying the game's own copy is not enough, as the lines above show: the device must
        // forget the id too before a new one is made.
        PlayerIdentity.Forget();
        PlayerIdentity.Fetch(answers.Add);
        Stage.Step();
        Assert.NotEqual(id, UserProfile.PlayerId);
    }

    /// <summary>It is in no log, neither after a failed request nor among what is measured.</summary>
    [Fact]
    public void The_players_id_stands_only_where_it_belongs()
    {
        var lines = new List<string>();
        void Hear(LogLevel level, string text) => lines.Add(text);
        // Listens before the game starts, so that lines written during the start are searched as
        // well.
        Log.Written += Hear;

        Start();
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true };
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        PlayerIdentity.Fetch(_ => { });
        Stage.Step();
        // Asks for a table that does not exist, to bring about the failed request whose log lines
        // are searched.
        Online.Ask("rows", services => services.Tables.Scan("no such table"));
        Analytics.Instance.LogScreen("map");
        Stage.Run(1);
        Log.Error("a fault");
        var id = UserProfile.PlayerId;
        lines.AddRange(Online.Current.History);
        Stage.Dispose();
        // Taken off again so that nothing more is added to the list.
        Log.Written -= Hear;

        Assert.NotEmpty(id);
        // Only the part after the prefix is searched for, so that an id written without its prefix
        // is found too.
        var secret = id["home:".Length..];
        Assert.DoesNotContain(lines, line => line.Contains(secret));
        var files = Directory
            .GetFiles(Folder, "*", SearchOption.AllDirectories)
            .Where(path => File.ReadAllText(path).Contains(secret))
            .Select(Path.GetFileName);
        // These files may hold the id but need not. Any other file with it fails the test, so a
        // new place to store it has to be added here.
        Assert.Empty(files.Except(["identity", "settings.json", "settings.json.bak"]));
        // The old stage has been disposed, so a fresh one takes its place.
        Stage = new Stage(StageOptions.Test);
    }

    /// <summary>
    /// Parts count as numbers: 1.9 is older than 1.10, although as text it would sort behind it. A
    /// missing part counts as zero, so 2 is not older than 2.0. A store version that cannot be read
    /// never makes the own one older.
    /// </summary>
    [Theory]
    [InlineData("1.9", "1.10", true)]
    [InlineData("1.10", "1.9", false)]
    [InlineData("1.8.8", "1.9", true)]
    [InlineData("1.9.9", "2", true)]
    [InlineData("2", "2.0", false)]
    [InlineData("1.8.8", "soon", false)]
    [InlineData("1.8.8", "", false)]
    public void Versions_are_compared_part_by_part(string own, string store, bool isOlder) =>
        Assert.Equal(isOlder, GameVersion.IsOlder(own, store));

    [Fact]
    public void Constants_tune_the_game_at_the_start_of_a_session()
    {
        Start();
        Online.Ask("set up", services => services.Tables.Put(
                "PL_ConstantsData",
                [
                    Constant("OfferPopup_Count", "5"),
                    Constant("ThemeSale_Count", "x"),
                    Constant("IsEnableFaceBook", "0"),
                    Constant("boost_video_count", "9"),
                    Constant("Google_Update_Version", "1.10"),
                    Constant("Amazon_Update_Version", "9"),
                    Constant("LCLeaderBoardDays", "3"),
                    // Entered as a number.
                    new Row { ["ConstantName"] = "LCLeaderBoardUserCount", ["Value"] = 7 },
                ]
            ));
        Stage.Step();

        Online.Switches.PageSize = 10;
        // Switched on beforehand, so that only the constant with 0 can have made Facebook
        // unavailable.
        Settings.SetInt(MakersConstants.SocialSwitch, 1);
        CloudGateway.Instance.BeginSession();
        Stage.Run(0.5f);
        Assert.Equal(5, OfferController.Instance.Popups.MostPerSession);
        // The x cannot be read as a number and ends up as 0.
        Assert.Equal(0, SalePopupLimit.MostShown);
        Assert.False(FacebookManager.IsAvailable);
        Assert.True(GameUpdateScreen.IsDue);
        Assert.Equal(3, Settings.GetInt("LeaderBoard_Days"));
        // The 9 from the table turns up under neither spelling of the name.
        Assert.Equal(2, Settings.GetInt("Boost_Video_Count"));
        Assert.Equal(0, Settings.GetInt("boost_video_count"));
        Assert.Equal(5, Settings.GetInt("LeaderboardRequestTime"));
        // A value entered as a number is read just like one entered as text.
        Assert.Equal(7, Settings.GetInt("LeaderBoard_UserCount"));
    }

    [Fact]
    public void Other_tries_for_special_levels_are_written_back_once_a_day()
    {
        Start();
        const int day = 24 * 3600;
        FirebaseController.Instance.Config.EasierFormRetriesByLevel = "1-9=4";
        FetchConstants();
        Assert.Equal("1-9=4", Written());

        FirebaseController.Instance.Config.EasierFormRetriesByLevel = "1-9=5";
        FetchConstants();
        // The new text is not written yet, because the last writing was less than a day ago.
        Assert.Equal("1-9=4", Written());

        // Two seconds more than a day, to be clearly past the limit.
        Time.Advance(day + 2);
        FetchConstants();
        Assert.Equal("1-9=5", Written());

        void FetchConstants()
        {
            MakersConstants.Fetch();
            // Gives the requests time to finish. Without it Written could look before the row has
            // been stored.
            Stage.Run(0.2f);
        }

        string Written()
        {
            Row? row = null;
            var key = new Row { ["ConstantName"] = "spl_level_retries" };
            // The answer comes through the callback, so row is still null until the stage has
            // stepped.
            Online.Ask("look", services => services.Tables.Load("PL_ConstantsData", key), answer => row = answer.Value);
            Stage.Step();
            return row!.Text("Value");
        }
    }

    /// <param name="expected">Kind and amount of each reward; for endless lives, minutes.</param>
    [Theory]
    [InlineData("Coin_500", "Coin 500")]
    [InlineData("BombPower_2,HammerPower_1,InfiniteLife_3", "BombPower 2,HammerPower 1,InfiniteLife 180")]
    [InlineData("InfiniteLife_1.5,InfiniteLife_0.01", "InfiniteLife 90,InfiniteLife 0")]
    [InlineData("coin_5,Coins_5, Coin_5,11_5,,Coin", "")]
    [InlineData("Coin_abc,Coin_1.5,Coin_-3,Rainbow_2_extra", "Coin 0,Coin 0,Coin -3,Rainbow 2")]
    public void Reward_texts_are_read_item_by_item(string text, string expected) =>
        Assert.Equal(expected, string.Join(',', RewardTexts.ReadAll(text).Select(one => $"{one.Kind} {one.Amount}")));

    [Fact]
    public void An_account_that_leaves_takes_nothing_with_it()
    {
        const string next = "home:0123456789abcdef";
        Start();
        Wallet.Add(500, CoinSource.Free);
        UserProfile.SetLastUnlockedLevel(9);

        // The 20 replaces the balance: had the 500 coins come along, there would be 520. The level
        // falls from 9 to 1, as nothing has been stored for this id here.
        PlayerLoading.Load(next, 20);
        Stage.Step();
        Assert.Equal(20, Wallet.Balance);
        Assert.Equal(1, UserProfile.LastUnlockedLevel);
        Assert.Equal(next, Settings.GetText("UserUniqueId"));
    }

    /// <summary>
    /// Stores even numbers as text. The one constant that needs a real number is therefore built by
    /// hand.
    /// </summary>
    private static Row Constant(string name, string value) => new() { ["ConstantName"] = name, ["Value"] = value };
}
