using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>
/// The start of the game, up to the map or the first level, and the sessions by which players' visits are counted.
/// </summary>
public sealed class StartTests : WindowPlayTest
{
    /// <summary>How many sessions there were on this device, and how many the player had on all devices.</summary>
    private static (int OnDevice, int OfPlayer) Sessions =>
        (Settings.GetInt("SessionCount"), SessionManager.Instance.PlayersSessionCount);

    [Fact]
    public void A_session_begins_with_the_game_and_after_two_minutes_away()
    {
        OpenMap(level: 5);
        Assert.Equal((1, 1), Sessions);
        LeaveFor(seconds: 120);
        Assert.Equal((1, 1), Sessions);
        Assert.Equal(1, SessionManager.Instance.SessionCount);
        LeaveFor(seconds: 122);
        Assert.Equal((2, 2), Sessions);
        Assert.Equal(2, SessionManager.Instance.SessionCount);

        Assert.Equal(1, Settings.GetInt("GameLaunchCount"));
        StartAgain();
        Assert.Equal((3, 3), Sessions);
        Assert.Equal(2, Settings.GetInt("GameLaunchCount"));
    }

    [Fact]
    public void Whoever_reads_the_terms_for_long_gets_clips_and_a_profile_all_the_same()
    {
        Restart();
        GameStart.Open();
        Stage.Run(3);
        LeaveFor(seconds: 130);
        Assert.Equal((2, 2), Sessions);

        // The main scene brings both when the player has answered. If the new session asked for them now, bare ones
        // would be made, and those of the scene would remove themselves.
        Assert.False(AdMobController.HasInstance || CloudGateway.HasInstance);
    }

    private void LeaveFor(double seconds)
    {
        Stage.SetFocus(false);
        Stage.AdvanceRealTime(seconds);
        Stage.SetFocus(true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_picture_stays_until_the_window_has_drawn_the_map_but_not_for_ever(bool isDrawn)
    {
        OpenMap(level: 5);
        Restart();
        // The window has drawn nothing yet.
        Stage.View.LastCompleteFrame = 0;
        GameStart.Open();
        Until(() => MapRoad.Instance != null);
        // A slow machine takes long to read all files.
        Stage.AdvanceRealTime(4);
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
        var place = PlaceOfHeader();
        Restart();

        // Nothing has been drawn yet, so the title covers the map, and the header waits above the window.
        Stage.View.LastCompleteFrame = 0;
        GameStart.Open();
        Until(() => MapRoad.Instance != null);
        Stage.Run(0.5f);
        Assert.True(PlaceOfHeader().Y > place.Y);

        Stage.View.Resize(height, width);
        Stage.Run(1.5f);
        Assert.NotNull(Stage.FindFirst<SplashScreen>());

        Stage.View.LastCompleteFrame = Stage.Frame;
        Stage.Run(1);
        Assert.Equal(place, PlaceOfHeader());

        static System.Numerics.Vector2 PlaceOfHeader() =>
            MapScreen.Instance!.Object.Require("SafeArea/Top-Panel").AnchoredPosition;
    }

    [Fact]
    public void The_menu_leads_a_new_player_into_the_first_level_and_later_to_the_map()
    {
        Restart();
        Scenes.Load("MenuFirst");
        Stage.Run(3);
        Assert.True(UserProfile.Instance == null);
        Assert.NotNull(Stage.Find("GDPR-Confirmation"));

        ScreenStack.Instance.PushScreen(Stage.Find("MainMenu")!);
        Window.Require<MenuWindows>().StartRoutine(nameof(MenuWindows.AskForLanguage), "VI");
        Until(() => Top == "languageSelection_new");
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == "MainMenu");

        Tap("btn-agree");
        Until(() => Top == ScreenNames.Level);
        Stage.Run(1);
        Assert.Equal(1, UserProfile.CurrentLevel);
        Assert.Equal(1, Settings.GetInt("Level1PlayedFirstTime"));
        Assert.Equal(LifeController.MaxLivesCount - 1, Lives.LivesCount);

        Restart();
        Scenes.Load("MenuFirst");
        Stage.Run(1);
        Until(() => Top == ScreenNames.Map, 6);
        Stage.Run(3);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(MapController.Instance!.Ground!.ActiveInTree);
        Tap("btn-play");
        Until(() => Top == ScreenNames.BoostScreen, 3);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    [Fact]
    public void A_logo_moves_before_the_menu_goes_on_to_the_first_level()
    {
        Restart();
        Settings.SetInt("isUserConsentTaken", 1);
        Scenes.Load("LogoFirst");
        Stage.Run(1);
        Assert.True(UserProfile.Instance == null);

        Until(() => Top == ScreenNames.Level, 7);
        Assert.Equal(ScreenNames.Level, Top);
    }

    [Fact]
    public void A_bar_fills_before_the_map_appears()
    {
        Restart();
        Settings.SetInt("isUserConsentTaken", 1);
        Scenes.Load("BarFirst");
        Stage.Run(0.05f);
        var bar = Stage.FindFirst<LoadingBarScreen>()!.Bar!;
        Assert.Equal(0, bar.FillAmount);
        Until(() => bar.FillAmount == 1, 1);
        Assert.Equal(1, bar.FillAmount);

        Until(() => Top == ScreenNames.Map, 6);
        Assert.Null(Stage.FindFirst<LoadingBarScreen>());
    }

    [Fact]
    public void Hearts_float_through_the_menu_in_a_season_without_petals()
    {
        Restart();
        Scenes.Load("MenuFirst");
        Stage.Run(1);
        var particles = Stage.FindFirst<MenuParticles>()!;
        Assert.False(particles.Object.Require("hearts").ActiveSelf);
        particles.Show();
        Assert.True(particles.Object.Require("hearts").ActiveSelf);
        Assert.False(particles.Object.Require("petals").ActiveSelf);
    }

    /// <summary>They type the name of a sound and of the clip that is to be played for it.</summary>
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

        Exchange("tap nothing");
        Assert.Equal("tap", ReplacedClips.Instance.GetClipToPlay("tap"));
        Exchange("TAP coin");
        Assert.Equal("coin", ReplacedClips.Instance.GetClipToPlay("tap"));

        // The music can be exchanged again and again.
        var music = GameUIController.Instance.MenuMusic!;
        foreach (var other in new[] { "coin", "tap" })
        {
            Exchange($"menuMusic {other}");
            music.Stop();
            GameUIController.Instance.PlayMenuMusic();
            Assert.Equal(other, music.Clip);
        }

        Tap("btn-close");
        Until(() => Top == "MainMenu");
        // The back key must not leave them with an empty screen.
        Stage.Run(1);
        Stage.Service<InputService>().Back();
        Stage.Run(1);
        Assert.Equal("MainMenu", Top);
        Tap("btn-play");
        Until(() => Top == ScreenNames.Map);

        void Exchange(string names)
        {
            Window.Require<AudioReplaceWindow>().ClipNames!.Text = names;
            Tap("btn-replace");
        }
    }
}
