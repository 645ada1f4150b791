using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The map's own windows say what is true, and each of their buttons leads on.</summary>
public sealed class MapWindowTests : WindowPlayTest
{
    private static EpisodeScreenManager Map => EpisodeScreenManager.instance!;

    private static string Text(string path) => Window.Require(path).Require<TextView>().Text;

    private static T Open<T>(string name) where T : Component => StackManager.instance.SpawnUIScreen(name)!.Require<T>();

    [Theory]
    [InlineData(2, "Frosting Rainbow", 2)]
    [InlineData(13, "Coconut Carnival", 1)]
    [InlineData(48, "Strawberry Falls", 12)]
    [InlineData(49, "Frosting Rainbow", 1)]
    [InlineData(50, "Frosting Rainbow", 2)]
    public void Each_land_has_its_name_and_its_picture(int episode, string name, int banner) =>
        Assert.Equal((name, banner), (EpisodeUnlock.NameHere(episode), EpisodeUnlock.BannerOf(episode)));

    /// <summary>French lacks its text: the English one stands there.</summary>
    [Theory]
    [InlineData("English", "Unlocked Mallow Bay: North", "Mallow Bay: North")]
    [InlineData("German", "Neu: Mallow-Bucht", "Mallow-Bucht")]
    [InlineData("French", "Unlocked Mallow Bay", "Mallow Bay")]
    public void A_land_to_come_has_its_own_name(string language, string text, string name)
    {
        OpenMap(41);
        var texts = LocaleManager.instance;
        texts.ChangeLocale(language);
        Until(() => texts.GetTextFromID("share_land").Length > 0);
        ((Dictionary<string, string>)texts.xDocLocaleDic)["txt_Episode_54"] = text;
        UserProfile.instance.staticEpisodes = 54;
        var window = Open<EpisodeUnlock>("EpisodeUnlockPopup");
        window.episodeToUnlock = 54;
        Stage.Step();
        Assert.Equal((text, name), (Text("MainContent/Top-Panel/Image-Header/Text"), Text("MainContent/Banner_6/text")));
        var card = window.FB_Share!.Card!();
        Assert.Equal((texts.GetFormattedTextFromID("share_land", new TextFormation("###", name)), "unlock_episode_banner_6.jpg"), (card.Message, card.Picture));
    }

    [Fact]
    public void A_new_land_is_celebrated_once_and_the_map_goes_on()
    {
        OpenMap(41);
        Map.EpisodeData._currentEpisodeNumber = 2;
        Open<EpisodeUnlock>("EpisodeUnlockPopup").episodeToUnlock = 2;
        var music = GameUIController.instance.UIBGSound!;
        // It grows with its name and its picture.
        Stage.Step();
        Assert.Equal(("Unlocked Frosting Rainbow", "Frosting Rainbow", 0f), (Text("MainContent/Top-Panel/Image-Header/Text"), Text("MainContent/Banner_2/text"), music.Volume));
        Stage.Run(1);
        Assert.Equal(2, Settings.GetInt("unlockedEpisode"));

        Internet(false);
        Tap("btn-share");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        Internet(true);
        StackManager.instance.OnBackButtonPressed(true);
        Until(() => Top == "EpisodeUnlockPopup");
        Tap("btn-go");
        Until(() => Top == ScreenNames.EpisodeScreen);
        Stage.Run(4);
        Assert.Equal((ScreenNames.EpisodeScreen, 1f, true), (Top, music.Volume, Map._container_episodeContent!.ActiveInTree));
    }

    private static void Internet(bool isThere) => Online.Switches.Offline = !isThere;

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(16)]
    [InlineData(999)]
    public void A_locked_treasure_shows_what_it_holds(int episode)
    {
        OpenMap(5);
        if (episode == 999)
        {
            UserProfile.SetisRuntimeEpisode(true);
            UpdateManager.instance.EpisodeDetails.Add(new() { EpisodeNumber = episode, EpisodeCompleteReward = new() { RewardId = "7;20", RewardCount = "2;30" } });
        }

        Open<EpisodeLockedReward>("TreasureBox_Locked").EpisodeNumber = episode;
        Stage.Run(1);
        var rows = Window.Require("MainContent/Content/Objectives-Content").Children.Where(part => part.Name.StartsWith("panel", StringComparison.Ordinal) && part.ActiveSelf);
        // Three stand in a row.
        var held = EpisodeCompleteRewards.Find(episode).Select(part => $"{part.PowerId}x{part.Count}").Chunk(3).Select((row, i) => $"panel-{i + 1}: {string.Join(' ', row)}");
        Assert.Equal(held, rows.Select(row => $"{row.Name}: {string.Join(' ', row.Children.Select(Tell))}"));
        Tap("btn-ok");
        Until(() => Top == ScreenNames.EpisodeScreen, 3);
        Assert.Equal(ScreenNames.EpisodeScreen, Top);
    }

    private static string Tell(SceneObject item)
    {
        var id = item.Name.Split('-')[1];
        return $"{id}x{(id == "20" ? item.Require("power_bg/ribbon/txt-value").Require<Textsetter_localize>().PowerCount : item.Require("icon/text").Require<TextView>().Text)}";
    }

    [Fact]
    public void Behind_the_last_land_the_way_leads_back_to_it()
    {
        OpenMap(5);
        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("ComingSoon", true, PopupPriority.RuntimeCondition));
        Assert.Equal("ComingSoon", Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.EpisodeScreen);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.EpisodeData._currentEpisodeNumber);
    }

    [Theory]
    [InlineData(0, false, "btn-update", true)]
    [InlineData(25, false, "btn-claim", true)]
    [InlineData(0, true, "btn-update", false)]
    public void A_newer_game_is_offered_for_coins_if_there_are_any(int coins, bool isForced, string button, bool closes)
    {
        OpenMap(5);
        List<Uri> opened = [];
        (WebPage.Opener, UserProfile.instance.RateUsURL) = (opened.Add, "https://store.example/game");
        FirebaseController.Instance.remoteConfig.gameupdate_coin = coins;
        UserProfile.instance.doShowUpdateScreen = true;
        Map.CheckAllPopupsCondition();
        Assert.Equal(("GameUpdateScreen", false), (Top, UserProfile.instance.doShowUpdateScreen));
        var window = Window.Require<GameUpdateScreen>();
        window.isForceUpdate = isForced;
        Stage.Run(1);
        var other = Window.Require($"MainContent/Window/{(button == "btn-claim" ? "btn-update" : "btn-claim")}");
        Assert.False(other.ActiveSelf);
        Tap(button);
        Stage.Run(2);
        Assert.Equal((1, closes, coins > 0), (opened.Count, Top == ScreenNames.EpisodeScreen, Settings.Has("Game_Version_Name")));
        StackManager.instance.OnBackButtonPressed(false);
        Stage.Run(1);
        Assert.Equal(!closes, Top == "GameUpdateScreen");
    }

    [Theory]
    [InlineData(ScreenNames.EpisodeScreen, "btn-mapList")]
    [InlineData("RemoveAdsInfoPopup", "btn-buy")]
    public void A_double_click_does_not_answer_the_window_that_it_opens(string window, string button)
    {
        OpenMap(12);
        if (window != ScreenNames.EpisodeScreen) StackManager.instance.SpawnUIScreen(window);
        Stage.Run(1);
        var place = Window.GetAllBelow<Button>().First(one => one.Object.Name == button).Object.Position;
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(place);
        Stage.Run(0.3f);
        player.Tap(place);
        Stage.Run(1);
        Assert.True(window == ScreenNames.EpisodeScreen ? Top == nameof(MapProgress) : ServiceWindow.Newest is TillWindow);
        // Later its buttons answer.
        if (ServiceWindow.Newest is { } till) player.Tap(till.Object.Require("Window/btn-pay").Position);
        else Tap("btn-close");
        Stage.Run(2);
        Assert.Equal(window == ScreenNames.EpisodeScreen ? window : "PurchaseSuccess", Top);
    }

    [Fact]
    public void A_double_press_of_the_back_key_closes_the_till_and_not_the_shop_below()
    {
        OpenMap(12);
        StackManager.instance.OpenShopScreen(ScreenNames.EpisodeScreen);
        Stage.Run(1);
        Online.Current.Services.Purchases.Buy("com.talmesh.pelloria.coins1");
        Stage.Run(1);
        foreach (var (pause, top) in new[] { (0.1f, ScreenNames.ShopScreen), (0.5f, ScreenNames.ShopScreen), (1, ScreenNames.EpisodeScreen) })
        {
            Assert.Equal(pause == 0.1f, ServiceWindow.Newest is TillWindow);
            Stage.Service<InputService>().Back();
            Stage.Run(pause);
            Assert.Equal(top, Top);
        }
    }

    /// <summary>The end of the map's return shuts the input for half a second.</summary>
    [Fact]
    public void The_play_button_opens_its_level_also_if_the_return_ends_meanwhile()
    {
        OpenMap(12);
        Tap("btn-play");
        Stage.Run(0.3f);
        Map.CheckAllPopupsCondition();
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Theory]
    [InlineData("btn-removeAds")]
    [InlineData("btn-mapList")]
    [InlineData("btn-inbox")]
    public void A_window_that_opens_by_itself_stays_alone(string tapped)
    {
        OpenMap(12);
        Tap(tapped);
        Stage.Run(0.1f);
        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("ComingSoon", true, PopupPriority.RuntimeCondition));
        Stage.Run(2);
        Assert.Equal("ComingSoon", Top);
        StackManager.instance.OnBackButtonPressed(true);
        Stage.Run(2);
        Assert.Equal((ScreenNames.EpisodeScreen, true), (Top, InputController.canInput));
    }

    /// <summary>Each start reads its row several times. Only a day on which the player has seen the window counts.</summary>
    [Fact]
    public void A_newer_game_is_offered_once_a_day()
    {
        OpenMap(5);
        UserProfile.instance.AppVersion = "2.0";
        bool IsOffered(string version, bool onMap = true)
        {
            DataBaseManager.instance.CheckForGameUpdate(version);
            if (!onMap) return UserProfile.instance.doShowUpdateScreen;
            Map.CheckAllPopupsCondition();
            if (Top != "GameUpdateScreen") return false;
            Stage.Run(1);
            Tap("btn-close");
            Until(() => Top == ScreenNames.EpisodeScreen);
            return true;
        }

        Assert.False(IsOffered("2.0"));
        Assert.True(IsOffered("2.1", onMap: false));
        Assert.True(IsOffered("2.1"));
        Assert.False(IsOffered("2.1"));
        Assert.True(IsOffered("2.2"));
        foreach (var days in new[] { 1, -3 })
        {
            ((SteppedClock)Stage.DeviceClock).SetDevice(Clock.Utc.AddDays(days));
            Assert.True(IsOffered("2.2"));
            Assert.False(IsOffered("2.2"));
        }
    }
}
