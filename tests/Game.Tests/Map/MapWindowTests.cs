/*
 * Plays through the windows that open over the map, from the call, tap or queue entry that brings
 * them up to the state of the map after they close. Tests open the map first, set up data, network
 * or version, open the window, and let stage time run before they look at Top or tap again.
 * Screens are checked through Top and Window, but the till through ServiceWindow.Newest. Much of
 * the code is about timing: quick second taps, windows that open by themselves, and input that is
 * shut for a moment.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Windows that the map opens: for a new land, a locked treasure, a newer version of the game, and the list of lands.
/// </summary>
public sealed class MapWindowTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    /// <summary>
    /// The path starts at Window, so the window in question has to be open when this is called.
    /// </summary>
    private static string Text(string path) => Window.Require(path).Require<TextView>().Text;

    private static T Open<T>(string name)
        where T : Component => ScreenStack.Instance.OpenScreen(name)!.Require<T>();

    /// <summary>There are twelve pictures, which lands share.</summary>
    [Theory]
    [InlineData(2, "Frosting Rainbow", 2)]
    [InlineData(13, "Coconut Carnival", 1)]
    [InlineData(48, "Strawberry Falls", 12)]
    [InlineData(49, "Frosting Rainbow", 1)]
    [InlineData(50, "Frosting Rainbow", 2)]
    public void Each_land_has_its_name_and_its_picture(int episode, string name, int banner) =>
        Assert.Equal((name, banner), (LandNames.Name(episode), LandNames.Banner(episode)));

    /// <summary>
    /// The text about a new land, and the name in it. French lacks that text: the English one stands there.
    /// </summary>
    [Theory]
    [InlineData("English", "Unlocked Mallow Bay: North", "Mallow Bay: North")]
    [InlineData("German", "Neu: Mallow-Bucht", "Mallow-Bucht")]
    [InlineData("French", "Unlocked Mallow Bay", "Mallow Bay")]
    public void A_land_to_come_has_its_own_name(string language, string text, string name)
    {
        // Twelve pictures repeat, counted from 1: (54 - 1) % 12 + 1 = 6, hence Banner_6 and the
        // picture file with a 6 below.
        const int land = 54;
        OpenMap(level: 41);
        var texts = LocaleManager.Instance;
        texts.ChangeLocale(language);
        // The texts of the language have to be there before the test writes its own entry, or
        // loading could replace it.
        Until(() => texts.GetText("share_land").Length > 0);
        ((Dictionary<string, string>)texts.TextsById)["txt_Episode_" + land] = text;
        // The land has to be known before its window is opened.
        AddedEpisodes.Instance.Episodes.Add(new() { EpisodeNumber = land });
        var window = EpisodeUnlock.Open(land)!;
        Stage.Step();
        Assert.Equal(text, Text("MainContent/Top-Panel/Image-Header/Text"));
        // The English name contains a colon and the German text has one before the name, so
        // cutting at a colon would not find both names.
        Assert.Equal(name, Text("MainContent/Banner_6/text"));

        var card = window.ShareCard();
        Assert.Equal(texts.GetFormattedText("share_land", new TextPlaceholder("###", name)), card.Message);
        Assert.Equal("unlock_episode_banner_6.jpg", card.Picture);
    }

    [Fact]
    public void A_new_land_is_celebrated_once_and_the_map_goes_on()
    {
        OpenMap(level: 41);
        Map.State.ShowEpisode(2);
        EpisodeUnlock.Open(2);
        var music = GameUIController.Instance.MenuMusic!;
        // The window grows with its name and its picture, and the music is silent meanwhile.
        Stage.Step();
        Assert.Equal("Unlocked Frosting Rainbow", Text("MainContent/Top-Panel/Image-Header/Text"));
        Assert.Equal("Frosting Rainbow", Text("MainContent/Banner_2/text"));
        Assert.Equal(0, music.Volume);
        Stage.Run(1);
        // The land is stored while its window is still open, before a button has been tapped.
        Assert.Equal(2, Settings.GetInt("unlockedEpisode"));

        // Without a network it cannot be shared, and the window stays.
        Online.Switches.Offline = true;
        Tap("btn-share");
        Until(() => Top == "CommonPopup");
        Stage.Run(1);
        Online.Switches.Offline = false;
        // This closes only the message; the window of the land has to be still there below it.
        ScreenStack.Instance.GoBack();
        Until(() => Top == "EpisodeUnlockPopup");

        Tap("btn-go");
        Until(() => Top == ScreenNames.Map);
        // Four seconds give the map time to open something else. That it stays on top shows that
        // the celebration does not come twice.
        Stage.Run(4);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.Equal(1, music.Volume);
        Assert.True(Map.Ground!.ActiveInTree);
    }

    /// <summary>The number of the land; 999 has come from the makers without a new version of the game.</summary>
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
            // Ids and counts are matched by their position: 7 goes with 2, and 20 with 30. The 20
            // also leads DescribePart to the place where hours are shown.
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

        const int partsInRow = 3;
        // Parts are laid out in rows of three, and panels count from 1: five parts would give
        // panel-1 with three of them and panel-2 with two.
        var held = EpisodeRewards
            .Find(episode)
            .Select(part => $"{part.PowerId}x{part.Count}")
            .Chunk(partsInRow)
            .Select((row, i) => $"panel-{i + 1}: {string.Join(' ', row)}");
        // Hidden panels are left out, but the items in a visible panel are not filtered, so a
        // leftover item there makes the comparison fail.
        var shown = Window
            .Require("MainContent/Content/Objectives-Content")
            .Children.Where(part => part.Name.StartsWith("panel", StringComparison.Ordinal) && part.ActiveSelf)
            .Select(row => $"{row.Name}: {string.Join(' ', row.Children.Select(DescribePart))}");
        Assert.Equal(held, shown);

        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map, 3);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>Power and count of a part of the treasure as it is shown, such as "7x2".</summary>
    private static string DescribePart(SceneObject item)
    {
        const string hoursOfLives = "20";
        // The id is what follows the first hyphen in the name of the item; a name without a hyphen
        // would throw here.
        var id = item.Name.Split('-')[1];
        // Hours of lives have their number on a ribbon, in a component that holds the count; other
        // parts have it as plain text on the icon.
        if (id == hoursOfLives)
            return $"{id}x{item.Require("power_bg/ribbon/txt-value").Require<LocaleCountText>().Count}";
        return $"{id}x{item.Require("icon/text").Require<TextView>().Text}";
    }

    [Fact]
    public void Behind_the_last_land_the_way_leads_back_to_it()
    {
        OpenMap(level: 5);
        MapQueue.Enqueue("ComingSoon", PopupPriority.Urgent);
        // There is no wait before this check: on an idle map the entry opens within the call to
        // Enqueue.
        Assert.Equal("ComingSoon", Top);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.State.EpisodeNumber);
    }

    [Fact]
    public void The_map_turns_by_an_episode_and_back_from_behind_the_last_one()
    {
        OpenMap(level: 5);
        var paging = MapScreen.Instance!.Paging;
        paging.ShowNext();
        Assert.Equal(2, Map.State.EpisodeNumber);
        // The first step leads from 2 to 1, and the second must stay at 1, as there is no land
        // before it.
        paging.ShowPrevious();
        paging.ShowPrevious();
        Assert.Equal(1, Map.State.EpisodeNumber);

        Map.State.ShowEpisode(LastEpisode.Number);
        // Behind the last land there is no further number to show; a window opens instead, and the
        // step back closes it.
        paging.ShowNext();
        Assert.Equal("ComingSoon", Top);
        paging.ShowPrevious();
        Until(() => Top == ScreenNames.Map);
        Stage.Run(1);
        Assert.Equal(LastEpisode.Number, Map.State.EpisodeNumber);
    }

    [Fact]
    public void A_map_with_a_button_for_the_login_hides_it_as_soon_as_the_game_is_online()
    {
        OpenMap(level: 5);
        Online.Switches.Offline = true;
        var panel = new SceneObject("panel", MapScreen.Instance!.Object);
        // The panel stays off until the three buttons are assigned, so that the component does not
        // start without them.
        panel.SetActive(false);
        var connect = panel.Add<MapConnectButton>();
        connect.ConnectButton = AddButton("btn-connect");
        connect.SettingsButton = AddButton("btn-settings");
        connect.CoinButton = AddButton("btn-coin");
        panel.SetActive(true);
        Stage.Run(1);
        Assert.True(connect.ConnectButton.ActiveSelf);
        connect.OnConnectButtonPressed();
        Until(() => Top == "Facebook-Connection");
        Assert.Equal("Facebook-Connection", Top);

        Online.Switches.Offline = false;
        // Switching the panel off and on makes the component look at the network again. No stage
        // time runs before the checks, so the change has to be immediate.
        panel.SetActive(false);
        panel.SetActive(true);
        Assert.False(connect.ConnectButton.ActiveSelf);
        Assert.Equal(-10, connect.SettingsButton.AnchoredPosition.X);

        SceneObject AddButton(string name)
        {
            var button = new SceneObject(name, panel);
            // The test reads AnchoredPosition of a button, for which it needs a rect.
            button.AddRect();
            return button;
        }
    }

    [Fact]
    public void A_newer_game_that_is_needed_cannot_be_refused()
    {
        OpenMap(level: 5);
        List<Uri> opened = [];
        // The address goes into a list instead of a browser, so the test can count how often the
        // store was opened.
        WebPage.Opener = opened.Add;
        BuildInfo.StorePage = "https://store.example/game";
        ScreenStack.Instance.OpenScreen("GameUpdateScreen");
        // The window is switched off while IsForced is set, so that it comes up again with the
        // value already in place.
        Window.SetActive(false);
        Window.Require<GameUpdateScreen>().IsForced = true;
        Window.SetActive(true);
        Stage.Run(1);
        Assert.False(Window.Require("MainContent/Window/btn-close").ActiveSelf);

        ScreenStack.Instance.GoBack();
        // The tap finds its button only because GoBack has not closed the window.
        Tap("btn-update");
        Stage.Run(2);
        Assert.Single(opened);
        Assert.Equal("GameUpdateScreen", Top);
    }

    /// <param name="coins">What the player gets for an update.</param>
    /// <param name="isForced">The game cannot be played without it.</param>
    /// <param name="button">The button that leads to the store.</param>
    [Theory]
    [InlineData(0, "btn-update")]
    [InlineData(25, "btn-claim")]
    public void A_newer_game_is_offered_for_coins_if_there_are_any(int coins, string button)
    {
        OpenMap(level: 5);
        List<Uri> opened = [];
        WebPage.Opener = opened.Add;
        BuildInfo.StorePage = "https://store.example/game";
        FirebaseController.Instance.Config.CoinsForUpdate = coins;
        GameUpdateScreen.AskFor();
        // AskFor only makes the offer due; the window opens when the return to the map ends, and
        // from then on it is no longer due.
        Map.Object.Require<ReturnToMap>().End();
        Assert.Equal("GameUpdateScreen", Top);
        Assert.False(GameUpdateScreen.IsDue);

        Stage.Run(1);
        // Just one of the two buttons is visible: btn-update for 0 coins, btn-claim for 25.
        var otherButton = button == "btn-claim" ? "btn-update" : "btn-claim";
        Assert.False(Window.Require($"MainContent/Window/{otherButton}").ActiveSelf);

        Tap(button);
        Stage.Run(2);
        Assert.Single(opened);
        // Unlike the forced update, this window closes once the store has been opened.
        Assert.Equal(ScreenNames.Map, Top);
        // The version is stored only where coins were promised: with 25 the key exists, with 0 it
        // does not.
        Assert.Equal(coins > 0, Settings.Has("Game_Version_Name"));
    }

    /// <summary>The new window has a button in the same place, which the second click would hit.</summary>
    [Theory]
    [InlineData(ScreenNames.Map, "btn-mapList")]
    [InlineData("RemoveAdsInfoPopup", "btn-buy")]
    public void A_double_click_does_not_answer_the_window_that_it_opens(string window, string button)
    {
        OpenMap(level: 12);
        if (window != ScreenNames.Map)
            ScreenStack.Instance.OpenScreen(window);
        Stage.Run(1);
        // The position is taken before the first tap, because afterwards Window is a different
        // one. Both taps go to this place, whatever lies there by then.
        var place = Window.GetAllBelow<Button>().First(one => one.Object.Name == button).Object.Position;

        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(place);
        Stage.Run(0.3f);
        player.Tap(place);
        Stage.Run(1);
        // The second tap must neither have closed the list of lands nor have paid at the till.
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

        Assert.True(ServiceWindow.Newest is TillWindow);
        PressBack(pause: 0.1f);
        Assert.Equal(ScreenNames.ShopScreen, Top);

        // The second press comes too early to mean the shop.
        Assert.False(ServiceWindow.Newest is TillWindow);
        PressBack(pause: 0.5f);
        Assert.Equal(ScreenNames.ShopScreen, Top);

        Assert.False(ServiceWindow.Newest is TillWindow);
        // The presses come at 0, 0.1 and 0.6 seconds. The second is ignored 0.1 seconds after the
        // till closed; the third, half a second later, closes the shop.
        PressBack(pause: 1);
        Assert.Equal(ScreenNames.Map, Top);

        void PressBack(float pause)
        {
            Stage.Service<InputService>().Back();
            Stage.Run(pause);
        }
    }

    /// <summary>When the map has done all for a player who comes back, it shuts the input for half a second.</summary>
    [Fact]
    public void The_play_button_opens_its_level_also_if_the_return_ends_meanwhile()
    {
        OpenMap(level: 12);
        Tap("btn-play");
        Stage.Run(0.3f);
        // The return ends 0.3 seconds after the tap, before the window is checked. The second that
        // follows is longer than the time for which the input is shut.
        Map.Object.Require<ReturnToMap>().End();
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    /// <summary>The player taps a button, and at the same moment another window opens by itself.</summary>
    [Theory]
    [InlineData("btn-removeAds")]
    [InlineData("btn-mapList")]
    [InlineData("btn-inbox")]
    public void A_window_that_opens_by_itself_stays_alone(string tapped)
    {
        OpenMap(level: 12);
        Tap(tapped);
        Stage.Run(0.1f);
        // The entry arrives 0.1 seconds after the tap, while the tapped window may still be on its
        // way.
        MapQueue.Enqueue("ComingSoon", PopupPriority.Urgent);
        Stage.Run(2);
        Assert.Equal("ComingSoon", Top);
        ScreenStack.Instance.GoBack();
        Stage.Run(2);
        // If the tapped window had opened below the other one, it would be on top now instead of
        // the map.
        Assert.Equal(ScreenNames.Map, Top);
        // Two openings at once must not leave the input shut.
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// The game reads the newest version several times at each start. Only a day on which the player has seen the
    /// window counts.
    /// </summary>
    [Fact]
    public void A_newer_game_is_offered_once_a_day()
    {
        OpenMap(level: 5);
        BuildInfo.Version = "2.0";

        Assert.False(IsOffered("2.0"));
        // It is due, but the player has not seen it yet.
        Assert.True(IsOffered("2.1", onMap: false));
        // The call before only made the offer due without showing it, so 2.1 is still offered
        // here. Now that it has been seen, the next call for 2.1 gives false, while 2.2 is offered
        // on the same day.
        Assert.True(IsOffered("2.1"));
        Assert.False(IsOffered("2.1"));
        Assert.True(IsOffered("2.2"));

        // The next day, and also if the clock has been set back.
        foreach (var days in new[] { 1, -3 })
        {
            ((SteppedClock)Stage.DeviceClock).SetDevice(Clock.Utc.AddDays(days));
            // A different day counts in either direction, so a stored day that lies in the future
            // does not hold back the offer.
            Assert.True(IsOffered("2.2"));
            Assert.False(IsOffered("2.2"));
        }

        // Checks the version and ends the return, as a real start would, then closes the window if
        // it came, so that the next call begins on the map. With onMap false it only tells whether
        // the offer is due, and leaves it so.
        bool IsOffered(string version, bool onMap = true)
        {
            GameUpdateOffer.Check(version);
            if (!onMap)
                return GameUpdateScreen.IsDue;
            Map.Object.Require<ReturnToMap>().End();
            if (Top != "GameUpdateScreen")
                return false;
            // The window gets a second before the tap, since a tap right after opening may not be
            // answered.
            Stage.Run(1);
            Tap("btn-close");
            Until(() => Top == ScreenNames.Map);
            return true;
        }
    }
}
