using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

public sealed class GatewayTests : ProfileTest
{
    private static DataBaseManager Gateway => DataBaseManager.instance;

    private static SceneObject Sign(string name) => GameUIController.instance.UICanvas!.Find(name)!;

    private void ShowSigns()
    {
        var canvas = new SceneObject("canvas");
        foreach (var name in new[] { "CommonSync", "Facebook-Sync", "Facebook-Sync-Successful", "Facebook-Sync-Unsuccessful" }) new SceneObject(name, canvas).SetActive(false);
        GameUIController.instance.UICanvas = canvas;
    }

    [Fact]
    public void The_sign_over_everything_goes_in_time_and_the_board_follows_a_second_later()
    {
        ShowSigns();
        Gateway.EnableCommonSync("coins", true, 15);
        Stage.Run(10);
        Assert.True(Sign("CommonSync").ActiveSelf && !InputController.canInput && !DataBaseManager.allowTouch);
        // Asked for again: the time counts from now.
        Gateway.EnableCommonSync("coins", true, 15);
        Stage.Run(14.9f);
        Assert.True(Sign("CommonSync").ActiveSelf);
        Stage.Run(0.2f);
        Assert.True(!Sign("CommonSync").ActiveSelf && InputController.canInput && !DataBaseManager.allowTouch);
        Gateway.EnableCommonSync("coins", false, 0);
        Gateway.DisableCommonSync("coins", false);
        Stage.Run(0.9f);
        Gateway.EnableCommonSync("coins", false, 0);
        Stage.Run(20);
        Assert.False(DataBaseManager.allowTouch);
        Gateway.RequestCounter = 1;
        Gateway.DisableCommonSync("coins", false);
        Assert.True(Sign("CommonSync").ActiveSelf);
        Gateway.DisableCommonSync("coins", true);
        Stage.Run(1.1f);
        Assert.True(DataBaseManager.allowTouch);
    }

    [Fact]
    public void Progress_becomes_a_failure_unless_it_arrives()
    {
        ShowSigns();
        Gateway.EnableSyncIcon();
        Stage.Run(29);
        Assert.True(Sign("Facebook-Sync").ActiveSelf);
        Stage.Run(1.1f);
        Assert.True(!Sign("Facebook-Sync").ActiveSelf && Sign("Facebook-Sync-Unsuccessful").ActiveSelf);
        Stage.Run(2);
        Gateway.EnableSyncIcon();
        Gateway.EnableSyncSuccessIcon();
        Stage.Run(1.9f);
        Assert.True(Sign("Facebook-Sync-Successful").ActiveSelf);
        Stage.Run(40);
        Assert.DoesNotContain(GameUIController.instance.UICanvas!.Children, sign => sign.ActiveSelf);
    }

    [Fact]
    public void No_sign_lies_over_the_score_of_a_level()
    {
        ShowSigns();
        Gateway.EnableSyncIcon();
        StackManager.instance.PushScreen(new SceneObject(ScreenNames.GamePlay));
        Gateway.EnableSyncSuccessIcon();
        Assert.DoesNotContain(GameUIController.instance.UICanvas!.Children, sign => sign.ActiveSelf);
        StackManager.instance.PopScreeen();
        Gateway.EnableSyncSuccessIcon();
        Assert.True(Sign("Facebook-Sync-Successful").ActiveSelf);
    }

    [Fact]
    public void The_players_id_is_learnt_once_and_kept()
    {
        Start();
        List<DataBaseManager.RequestStatus> told = [];
        Online.Switches.Offline = true;
        Gateway.FetchUserCognitoId(told.Add);
        Online.Switches.Offline = false;
        Gateway.FetchUserCognitoId(told.Add);
        Stage.Step();
        Gateway.FetchUserCognitoId(told.Add);
        Assert.Equal([DataBaseManager.RequestStatus.Exception, DataBaseManager.RequestStatus.Success, DataBaseManager.RequestStatus.Success], told);
        var id = UserProfile.uniqueId;
        Assert.Equal(id, Settings.GetText("UserUniqueId"));
        Restart();
        Assert.Equal(id, UserProfile.uniqueId);
        UserProfile.uniqueId = "";
        Gateway.FetchUserCognitoId(told.Add);
        Stage.Step();
        Assert.Equal(id, UserProfile.uniqueId);
        UserProfile.uniqueId = "";
        Gateway.RemoveCognitoId();
        Gateway.FetchUserCognitoId(told.Add);
        Stage.Step();
        Assert.NotEqual(id, UserProfile.uniqueId);
    }

    [Fact]
    public void The_players_id_stands_only_where_it_belongs()
    {
        var lines = new List<string>();
        void Hear(LogLevel level, string text) => lines.Add(text);
        Log.Written += Hear;
        Start();
        GDPRController.UserGDPR_Data = new GDPR_Data { ConsentReceived = true };
        Settings.SetInt(GDPRController.PersonalKey, 1);
        Gateway.FetchUserCognitoId(_ => { });
        Stage.Step();
        Online.Ask("rows", services => services.Tables.Scan("no such table"));
        Analytics.Instance.LogScreenName("map");
        Stage.Run(1);
        Log.Error("a fault");
        var id = UserProfile.uniqueId;
        lines.AddRange(Online.Current.History);
        Stage.Dispose();
        Log.Written -= Hear;
        Assert.NotEmpty(id);
        Assert.DoesNotContain(lines, line => line.Contains(id[5..]));
        var holding = Directory.GetFiles(Folder, "*", SearchOption.AllDirectories).Where(path => File.ReadAllText(path).Contains(id[5..])).Select(Path.GetFileName);
        Assert.Empty(holding.Except(["identity", "settings.json", "settings.json.bak"]));
        Stage = new Stage(StageOptions.Test);
    }

    [Theory]
    [InlineData("1.9", "1.10", true)]
    [InlineData("1.10", "1.9", false)]
    [InlineData("1.8.8", "1.9", true)]
    [InlineData("1.9.9", "2", true)]
    [InlineData("2", "2.0", false)]
    [InlineData("1.8.8", "soon", false)]
    [InlineData("1.8.8", "", false)]
    public void Versions_are_compared_part_by_part(string own, string store, bool isOlder) => Assert.Equal(isOlder, GameVersion.IsOlder(own, store));

    [Fact]
    public void Constants_tune_the_game_at_the_start_of_a_session()
    {
        Start();
        Online.Ask("set up", services => services.Tables.Put("PL_ConstantsData",
        [
            Constant("OfferPopup_Count", "5"), Constant("ThemeSale_Count", "x"), Constant("IsEnableFaceBook", "0"), Constant("boost_video_count", "9"),
            Constant("Google_Update_Version", "1.10"), Constant("Amazon_Update_Version", "9"), Constant("LCLeaderBoardDays", "3"),
            // Entered as a number.
            new Row { ["ConstantName"] = "LCLeaderBoardUserCount", ["Value"] = 7 },
        ]));
        Stage.Step();
        Online.Switches.PageSize = 10;
        Constants.isFacebookAvaiable = true;
        Gateway.CallOnSessionUpdate();
        Stage.Run(0.5f);
        Assert.Equal((5, 0, false, true), (OfferController.Instance.MaxOfferPopupShowCount, Profile.TotalDisplaySessionCount, Constants.isFacebookAvaiable, Profile.doShowUpdateScreen));
        Assert.Equal((3, 2, 0), (Settings.GetInt("LeaderBoard_Days"), Settings.GetInt("Boost_Video_Count"), Settings.GetInt("boost_video_count")));
        Assert.Equal((5, 7), (Settings.GetInt("LeaderboardRequestTime"), Settings.GetInt("LeaderBoard_UserCount")));
    }

    [Fact]
    public void Other_tries_for_special_levels_are_written_back_once_a_day()
    {
        Start();
        FirebaseController.Instance.remoteConfig.spl_level_retries = "1-9=4";
        Gateway.GetAllConstantsValues();
        Stage.Run(0.2f);
        Row? row = null;
        void Load(string name)
        {
            Online.Ask("look", services => services.Tables.Load("PL_ConstantsData", new Row { ["ConstantName"] = name }), answer => row = answer.Value);
            Stage.Step();
        }

        Load("spl_level_retries");
        Assert.Equal("1-9=4", row!.Text("Value"));
        FirebaseController.Instance.remoteConfig.spl_level_retries = "1-9=5";
        Gateway.GetAllConstantsValues();
        Stage.Run(0.2f);
        Load("spl_level_retries");
        Assert.Equal("1-9=4", row!.Text("Value"));
        Time.Advance(86402);
        Gateway.GetAllConstantsValues();
        Stage.Run(0.2f);
        Load("spl_level_retries");
        Assert.Equal("1-9=5", row!.Text("Value"));
    }

    [Theory]
    [InlineData("Coin_500", "Coin 500 0")]
    [InlineData("BombPower_2,HammerPower_1,InfiniteLife_3", "BombPower 2 0,HammerPower 1 0,InfiniteLife 3 0")]
    [InlineData("InfiniteLife_1.5,InfiniteLife_0.01", "InfiniteLife 0 90,InfiniteLife 0 0")]
    [InlineData("coin_5,Coins_5, Coin_5,11_5,,Coin", "")]
    [InlineData("Coin_abc,Coin_1.5,Coin_-3,Rainbow_2_extra", "Coin 0 0,Coin 0 0,Coin -3 0,Rainbow 2 0")]
    public void Reward_texts_are_read_item_by_item(string text, string expected) =>
        Assert.Equal(expected, string.Join(',', DataBaseManager.GetRewardsList(text.Split(',')).Select(one => $"{one.Id} {one.Value} {one.Minutes}")));

    [Fact]
    public void An_account_that_leaves_takes_nothing_with_it()
    {
        Start();
        UserProfile.AddCurrency(500, goldType: "Free");
        UserProfile.SetLastUnlokedLevel(9);
        Gateway.ClearAllLists("home:0123456789abcdef", 20);
        Stage.Step();
        Assert.Equal((20, 1, "home:0123456789abcdef"), (UserProfile.CurrencyBalance, UserProfile.LastUnlokedLevel, Settings.GetText("UserUniqueId")));
        Gateway.FillListOnStartUp();
        Gateway.FillListOnStartUp();
        Assert.Single(FacebookManager.instance.lstFriendsLevelData, one => one.LevelNo == 1);
    }

    private static Row Constant(string name, string value) => new() { ["ConstantName"] = name, ["Value"] = value };
}
