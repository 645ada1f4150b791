using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>The map's own windows say what is true, and each of their buttons leads on.</summary>
public sealed class MapWindowTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    private static string Text(string path) => Window.Require(path).Require<TextView>().Text;

    private static T Open<T>(string name)
        where T : Component => ScreenStack.Instance.OpenScreen(name)!.Require<T>();

    [Theory]
    [InlineData(2, "Frosting Rainbow", 2)]
    [InlineData(13, "Coconut Carnival", 1)]
    [InlineData(48, "Strawberry Falls", 12)]
    [InlineData(49, "Frosting Rainbow", 1)]
    [InlineData(50, "Frosting Rainbow", 2)]
    public void Each_land_has_its_name_and_its_picture(int episode, string name, int banner) =>
        Assert.Equal((name, banner), (LandNames.Name(episode), LandNames.Banner(episode)));

    /// <summary>French lacks its text: the English one stands there.</summary>
    [Theory]
    [InlineData("English", "Unlocked Mallow Bay: North", "Mallow Bay: North")]
    [InlineData("German", "Neu: Mallow-Bucht", "Mallow-Bucht")]
    [InlineData("French", "Unlocked Mallow Bay", "Mallow Bay")]
    public void A_land_to_come_has_its_own_name(string language, string text, string name)
    {
        OpenMap(level: 41);
        var texts = LocaleManager.Instance;
        texts.ChangeLocale(language);
        Until(() => texts.GetText("share_land").Length > 0);
        ((Dictionary<string, string>)texts.TextsById)["txt_Episode_54"] = text;
        AddedEpisodes.Instance.Episodes.Add(new() { EpisodeNumber = 54 });
        var window = EpisodeUnlock.Open(54)!;
        Stage.Step();
        Assert.Equal(
            (text, name),
            (Text("MainContent/Top-Panel/Image-Header/Text"), Text("MainContent/Banner_6/text"))
        );
        var card = window.ShareCard();
        Assert.Equal(
            (texts.GetFormattedText("share_land", new TextPlaceholder("###", name)), "unlock_episode_banner_6.jpg"),
            (card.Message, card.Picture)
        );
    }

    [Fact]
    public void A_new_land_is_celebrated_once_and_the_map_goes_on()
    {
        OpenMap(level: 41);
        Map.State.ShowEpisode(2);
        EpisodeUnlock.Open(2);
        var music = GameUIController.Instance.MenuMusic!;
        // It grows with its name and its picture.
        Stage.Step();
        Assert.Equal(
            ("Unlocked Frosting Rainbow", "Frosting Rainbow", 0f),
            (Text("MainContent/Top-Panel/Image-Header/Text"), Text("MainContent/Banner_2/text"), music.Volume)
        );
        Stage.Run(1);
        Assert.Equal(2, Settings.GetInt("unlockedEpisode"));

        Internet(false);
        Tap("btn-share");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        Internet(true);
        ScreenStack.Instance.GoBack();
        Until(() => Top == "EpisodeUnlockPopup");
        Tap("btn-go");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(4);
        Assert.Equal((ScreenNames.Map, 1f, true), (Top, music.Volume, Map.Ground!.ActiveInTree));
    }

    private static void Internet(bool isThere) => Online.Switches.Offline = !isThere;

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(16)]
    [InlineData(999)]
    public void A_locked_treasure_shows_what_it_holds(int episode)
    {
        OpenMap(level: 5);
        if (episode == 999)
        {
            AddedEpisodes.Instance.Episodes.Add(
                new()
                {
                    EpisodeNumber = episode,
                    Treasure = new() { RewardId = "7;20", RewardCount = "2;30" },
                }
            );
        }

        LockedTreasureWindow.Open(episode);
        Stage.Run(1);
        var rows = Window
            .Require("MainContent/Content/Objectives-Content")
            .Children.Where(part => part.Name.StartsWith("panel", StringComparison.Ordinal) && part.ActiveSelf);
        // Three stand in a row.
        var held = EpisodeRewards
            .Find(episode)
            .Select(part => $"{part.PowerId}x{part.Count}")
            .Chunk(3)
            .Select((row, i) => $"panel-{i + 1}: {string.Join(' ', row)}");
        Assert.Equal(held, rows.Select(row => $"{row.Name}: {string.Join(' ', row.Children.Select(Tell))}"));
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map, 3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    private static string Tell(SceneObject item)
    {
        var id = item.Name.Split('-')[1];
        return $"{id}x{(id == "20" ? item.Require("power_bg/ribbon/txt-value").Require<LocaleCountText>().Count : item.Require("icon/text").Require<TextView>().Text)}";
    }

    [Fact]
    public void Behind_the_last_land_the_way_leads_back_to_it()
    {
        OpenMap(level: 5);
        MapController.Enqueue(new MapQueueEntry("ComingSoon", true, PopupPriority.RuntimeCondition));
        Assert.Equal("ComingSoon", Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.State.EpisodeNumber);
    }

    [Theory]
    [InlineData(0, false, "btn-update", true)]
    [InlineData(25, false, "btn-claim", true)]
    [InlineData(0, true, "btn-update", false)]
    public void A_newer_game_is_offered_for_coins_if_there_are_any(int coins, bool isForced, string button, bool closes)
    {
        OpenMap(level: 5);
        List<Uri> opened = [];
        (WebPage.Opener, UserProfile.Instance.RateUsUrl) = (opened.Add, "https://store.example/game");
        FirebaseController.Instance.Config.CoinsForUpdate = coins;
        GameUpdateScreen.AskFor();
        Map.QueueNews();
        Assert.Equal(("GameUpdateScreen", false), (Top, GameUpdateScreen.IsDue));
        var window = Window.Require<GameUpdateScreen>();
        window.IsForced = isForced;
        Stage.Run(1);
        var other = Window.Require($"MainContent/Window/{(button == "btn-claim" ? "btn-update" : "btn-claim")}");
        Assert.False(other.ActiveSelf);
        Tap(button);
        Stage.Run(2);
        Assert.Equal((1, closes, coins > 0), (opened.Count, Top == ScreenNames.Map, Settings.Has("Game_Version_Name")));
        if (InputController.IsInputEnabled)
            ScreenStack.Instance.GoBack();
        Stage.Run(1);
        Assert.Equal(!closes, Top == "GameUpdateScreen");
    }

    [Theory]
    [InlineData(ScreenNames.Map, "btn-mapList")]
    [InlineData("RemoveAdsInfoPopup", "btn-buy")]
    public void A_double_click_does_not_answer_the_window_that_it_opens(string window, string button)
    {
        OpenMap(level: 12);
        if (window != ScreenNames.Map)
            ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        var place = Window.GetAllBelow<Button>().First(one => one.Object.Name == button).Object.Position;
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(place);
        Stage.Run(0.3f);
        player.Tap(place);
        Stage.Run(1);
        Assert.True(window == ScreenNames.Map ? Top == nameof(MapProgress) : ServiceWindow.Newest is TillWindow);
        // Later its buttons answer.
        if (ServiceWindow.Newest is { } till)
            player.Tap(till.Object.Require("Window/btn-pay").Position);
        else
            Tap("btn-close");
        Stage.Run(2);
        Assert.Equal(window == ScreenNames.Map ? window : "PurchaseSuccess", Top);
    }

    [Fact]
    public void A_double_press_of_the_back_key_closes_the_till_and_not_the_shop_below()
    {
        OpenMap(level: 12);
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Online.Current.Services.Purchases.Buy("com.talmesh.pelloria.coins1");
        Stage.Run(1);
        foreach (
            var (pause, top) in new[]
            {
                (0.1f, ScreenNames.ShopScreen),
                (0.5f, ScreenNames.ShopScreen),
                (1, ScreenNames.Map),
            }
        )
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
        OpenMap(level: 12);
        Tap("btn-play");
        Stage.Run(0.3f);
        Map.QueueNews();
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Theory]
    [InlineData("btn-removeAds")]
    [InlineData("btn-mapList")]
    [InlineData("btn-inbox")]
    public void A_window_that_opens_by_itself_stays_alone(string tapped)
    {
        OpenMap(level: 12);
        Tap(tapped);
        Stage.Run(0.1f);
        MapController.Enqueue(new MapQueueEntry("ComingSoon", true, PopupPriority.RuntimeCondition));
        Stage.Run(2);
        Assert.Equal("ComingSoon", Top);
        ScreenStack.Instance.GoBack();
        Stage.Run(2);
        Assert.Equal((ScreenNames.Map, true), (Top, InputController.IsInputEnabled));
    }

    /// <summary>
    /// Each start reads its row several times. Only a day on which the player has seen the window counts.
    /// </summary>
    [Fact]
    public void A_newer_game_is_offered_once_a_day()
    {
        OpenMap(level: 5);
        UserProfile.Instance.AppVersion = "2.0";
        bool IsOffered(string version, bool onMap = true)
        {
            CloudGateway.Instance.CheckForGameUpdate(version);
            if (!onMap)
                return GameUpdateScreen.IsDue;
            Map.QueueNews();
            if (Top != "GameUpdateScreen")
                return false;
            Stage.Run(1);
            Tap("btn-close");
            Until(() => Top == ScreenNames.Map);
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
