using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The ways into the game, and what counts as a new visit.</summary>
public sealed class StartTests : WindowPlayTest
{
    private static (int Session, int New) Counted =>
        (Settings.GetInt("SessionCount"), SessionManager.Instance.GetPlayersSessionCount());

    [Fact]
    public void A_session_begins_with_the_game_and_after_two_minutes_away()
    {
        OpenMap(level: 5);
        Assert.Equal((1, 1), Counted);
        foreach (var (seconds, session) in ((double, int)[])[(120, 1), (122, 2)])
        {
            Stage.SetFocus(false);
            Stage.PassRealTime(seconds);
            Stage.SetFocus(true);
            Assert.Equal(((session, session), session), (Counted, SessionManager.Instance.SessionCount));
        }

        Assert.Equal(1, Settings.GetInt("GameLaunchCount"));
        StartAgain();
        Assert.Equal((3, 3), Counted);
        Assert.Equal(2, Settings.GetInt("GameLaunchCount"));
    }

    [Fact]
    public void Whoever_reads_the_terms_for_long_gets_clips_and_a_profile_all_the_same()
    {
        Restart();
        GameStart.Open();
        Stage.Run(3);
        Stage.SetFocus(false);
        Stage.PassRealTime(130);
        Stage.SetFocus(true);
        Assert.Equal((2, 2), Counted);
        // Made by a question before their time they would never begin.
        Assert.False(AdMobController.HasInstance || CloudGateway.HasInstance);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_picture_stays_until_the_window_has_drawn_the_map_but_not_for_ever(bool isDrawn)
    {
        OpenMap(level: 5);
        Restart();
        Stage.View.LastCompleteFrame = 0;
        GameStart.Open();
        Until(() => MapRoad.Instance != null);
        // A slow machine takes long to read it all.
        Stage.PassRealTime(4);
        Stage.Run(1);
        Assert.NotNull(Stage.FindFirst<SplashScreen>());
        if (isDrawn)
            Stage.View.LastCompleteFrame = Stage.Frame;
        Stage.Run(isDrawn ? 0.4f : 2.4f);
        Assert.Null(Stage.FindFirst<SplashScreen>());
    }

    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void Lives_and_coins_come_in_also_when_the_window_is_turned_behind_the_title(int width, int height)
    {
        View = (width, height);
        OpenMap(level: 5);
        var place = Header();
        Restart();
        Stage.View.LastCompleteFrame = 0;
        GameStart.Open();
        Until(() => MapRoad.Instance != null);
        Stage.Run(0.5f);
        Assert.True(Header().Y > place.Y);
        Stage.View.Resize(height, width);
        Stage.Run(1.5f);
        Assert.NotNull(Stage.FindFirst<SplashScreen>());
        Stage.View.LastCompleteFrame = Stage.Frame;
        Stage.Run(1);
        Assert.Equal(place, Header());

        static System.Numerics.Vector2 Header() =>
            MapScreen.Instance!.Object.Require("SafeArea/Top-Panel").AnchoredPosition;
    }

    [Fact]
    public void The_menu_leads_a_new_player_into_the_first_level_and_later_to_the_map()
    {
        Restart();
        Scenes.Load("MenuFirst");
        Stage.Run(3);
        Assert.Equal((false, true), (MainMenu.IsGameLoaded, Stage.Find("GDPR-Confirmation") is not null));
        ScreenStack.Instance.PushScreen(Stage.Find("MainMenu")!);
        Window.Require<MainMenu>().StartRoutine(nameof(MainMenu.AskForLanguage), "VI");
        Until(() => Top == "languageSelection_new");
        ScreenStack.Instance.GoBack();
        Until(() => Top == "MainMenu");
        Tap("btn-agree");
        Until(() => Top == ScreenNames.Level);
        Stage.Run(1);
        Assert.Equal((4, 1, 1), (Lives.LivesCount, Settings.GetInt("Level1PlayedFirstTime"), UserProfile.CurrentLevel));

        Restart();
        Scenes.Load("MenuFirst");
        Stage.Run(1);
        Until(() => Top == ScreenNames.Map, 6);
        Stage.Run(3);
        Assert.Equal((ScreenNames.Map, true), (Top, MapController.Instance!.Ground!.ActiveInTree));
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen, 3);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Fact]
    public void Level_makers_stay_in_the_menu_and_exchange_its_sounds()
    {
        Restart();
        GameEditor.IsMakingLevels = true;
        Scenes.Load("MenuFirst");
        Stage.Run(6);
        Assert.Equal("MainMenu", Top);
        Tap("SoundReplace");
        Until(() => Top == "AudioReplacer");
        var sounds = AudioReplaceManager.Instance;
        foreach (var (typed, heard) in ((string, string)[])[("tap nothing", "tap"), ("TAP coin", "coin")])
        {
            Window.Require<SoundExchangeWindow>().ClipNames!.Text = typed;
            Tap("btn-replace");
            Assert.Equal(heard, sounds.GetClipToPlay("tap"));
        }

        Tap("btn-close");
        Until(() => Top == "MainMenu");
        Tap("btn-play");
        Until(() => Top == ScreenNames.Map);
    }
}
