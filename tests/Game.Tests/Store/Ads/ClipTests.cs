using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Advertising clips that players watch for a reward: how they are loaded, and how each may end.</summary>
public sealed class ClipTests : StageTest
{
    /// <summary>What the game was told of clips that have ended, such as "completed LifeScreen".</summary>
    private readonly List<string> outcomes = [];

    public ClipTests()
    {
        AdMobController.OnClipCompleted += () => outcomes.Add($"completed {Ads.CurrentPlacement}");
        AdMobController.OnClipFailed += () => outcomes.Add($"failed {Ads.CurrentPlacement}");
    }

    private static AdMobController Ads => AdMobController.Instance;

    private static bool IsReady => Ads.IsClipAvailable();

    /// <summary>Starts the advertising service, and waits until the first clip is loaded.</summary>
    private void Start()
    {
        AdService.Instance.StartOnceOnline();
        Stage.Run(4.2f);
    }

    [Fact]
    public void A_clip_seen_to_its_end_pays_once_and_the_next_one_follows()
    {
        Start();
        Assert.True(IsReady);

        Ads.ShowClip(AdMobController.AdPlacement.LifeScreen);
        Assert.False(IsReady);
        Stage.Run(ClipScreen.Length + 0.5f);
        Assert.Empty(outcomes);

        // The clip is over, and pays when its window has gone.
        ServiceWindow.Newest!.OnClose();
        Stage.Run(0.1f);
        Assert.Empty(outcomes);
        Stage.Run(0.3f);
        Assert.Equal(["completed LifeScreen"], outcomes);
        Assert.Equal(1, Settings.GetInt("TotalAdsShown"));

        Stage.Run(3);
        Assert.True(IsReady);
    }

    [Fact]
    public void Who_stops_early_is_asked_and_gets_nothing()
    {
        Start();
        Ads.ShowClip(AdMobController.AdPlacement.FreeCoins);
        Stage.Run(3);
        var clip = (ClipScreen)ServiceWindow.Newest!;

        // The question waits for its answer.
        clip.OnClose();
        Stage.Run(20);
        Assert.True(clip.IsAsking);

        // The back key goes on watching, too.
        clip.OnClose();
        Stage.Run(1);
        Assert.False(clip.IsAsking);

        // The player closes the clip, and confirms it.
        clip.OnClose();
        clip.OnLeave();
        Stage.Run(0.5f);
        Assert.Equal(["failed FreeCoins"], outcomes);
        Assert.Equal(0, Settings.GetInt("TotalAdsShown"));
    }

    [Fact]
    public void The_game_below_stands_still_and_goes_on_as_it_was()
    {
        Start();
        Clock.TimeScale = 0.5f;
        var before = Clock.GameTime;

        Ads.ShowClip(AdMobController.AdPlacement.Rescue);
        Stage.Step();
        Stage.Step();
        var held = Clock.GameTime;
        Stage.Run(2);
        Assert.Equal(held, Clock.GameTime);
        Assert.True(held - before < 0.1f);
        Assert.False(InputController.IsInputEnabled);

        // The overlay's time may end meanwhile; the game below stays shut all the same.
        InputController.Instance.EnableInput();
        Assert.False(InputController.IsInputEnabled);

        ((ClipScreen)ServiceWindow.Newest!).OnLeave();
        Stage.Step();
        Stage.Step();
        Assert.Equal(0.5f, Clock.TimeScale);
        Stage.Run(InputController.StrayTapPause);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Without_a_clip_nothing_is_shown_and_nobody_hears_anything()
    {
        Online.Switches.AreClipsDisabled = true;
        Start();
        Assert.False(IsReady);
        Ads.ShowClip(AdMobController.AdPlacement.FreeMoves);
        Stage.Run(1);
        Assert.Equal(AdMobController.AdPlacement.FreeMoves, Ads.CurrentPlacement);
        Assert.Null(ServiceWindow.Newest);
        Assert.Empty(outcomes);

        // The window is turned: a new try.
        Online.Switches.AreClipsDisabled = false;
        ClipLoader.Instance.LoadIfNeeded();
        Stage.Run(0.1f);
        Assert.True(IsReady);

        Online.Switches.IsOffline = true;
        Assert.False(IsReady);
    }

    [Fact]
    public void Something_that_keeps_clips_away_ends_the_asking()
    {
        Online.Switches.AreClipsDisabled = true;
        Online.Switches.ClipFailure = "no JavascriptEngine here";
        Start();
        Online.Switches.AreClipsDisabled = false;
        ClipLoader.Instance.LoadIfNeeded();
        Stage.Run(0.2f);
        Assert.True(ClipLoader.Instance.HasAdBlocker);
        Assert.False(IsReady);
    }

    /// <summary>
    /// The player has agreed to everything, or to the terms alone (0); has allowed personal advertising; and whether
    /// the service may use it.
    /// </summary>
    [Theory]
    [InlineData(0, true, false)]
    [InlineData(1, true, true)]
    [InlineData(1, false, false)]
    public void Clips_follow_the_player_only_after_a_yes(int hasAgreedToAll, bool allowsPersonalAds, bool isPersonal)
    {
        Settings.SetInt(ConsentController.AgreedToAllKey, hasAgreedToAll);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = allowsPersonalAds };
        var listener = new Listener();
        Online.Current.Services.Ads = listener;
        AdService.Instance.StartNow();
        Stage.Step();
        Assert.Equal([isPersonal], listener.Personal);
    }

    /// <summary>An advertising service that notes what it is asked for.</summary>
    private sealed class Listener : IAds
    {
        internal List<bool> Personal { get; } = [];

        internal List<string> Units { get; } = [];

        public Task<AdLoad> Load(AdKind kind, string unitId, bool personal)
        {
            Personal.Add(personal);
            Units.Add(unitId);
            return Task.FromResult(new AdLoad(true, "", 0, ""));
        }

        public Task<AdResult> Show(AdKind kind) => Task.FromResult(AdResult.Closed);

        public void Hide(AdKind kind) { }
    }

    [Fact]
    public void The_network_is_asked_for_the_units_of_this_build()
    {
        BuildSettings.Instance.AllValues =
        [
            new BuildValue { Name = "RewardedAdUnit", Value = "clip-1" },
            new BuildValue { Name = "InterstitialAdUnit", Value = "clip-2" },
            new BuildValue { Name = "BannerAdUnit", Value = "banner-1" },
        ];
        var listener = new Listener();
        Online.Current.Services.Ads = listener;
        AdService.Instance.StartNow();
        Stage.Step();
        Assert.Equal(["clip-1"], listener.Units);
        Assert.Equal(("clip-2", "banner-1"), (AdUnits.IdOf(AdKind.BetweenLevels), AdUnits.IdOf(AdKind.Banner)));
    }

    /// <summary>Requests wait for each other. Meanwhile somebody else may play, who has not agreed.</summary>
    [Fact]
    public void A_clip_is_loaded_as_it_was_asked_for()
    {
        var listener = new Listener();
        Online.Current.Services.Ads = listener;
        Settings.SetInt(ConsentController.AgreedToAllKey, 1);
        ConsentController.Consent = new ConsentData { HasAcceptedTerms = true, AllowsPersonalData = true };

        var before = new TaskCompletionSource<int>();
        Online.Send("before", _ => before.Task);
        AdService.Instance.StartNow();
        ClipLoader.Instance.Request();

        // Another player comes before the request is sent.
        Settings.SetInt(ConsentController.AgreedToAllKey, 0);
        before.SetResult(0);
        Stage.Step();
        Assert.Equal([true, true], listener.Personal);
    }

    [Fact]
    public void The_panel_and_tests_choose_how_a_clip_ends()
    {
        Start();
        Online.Switches.ForcedClipResult = AdResult.Earned;
        Ads.ShowClip(AdMobController.AdPlacement.BoostScreen);
        Stage.Run(0.3f);
        Assert.Equal(["completed BoostScreen"], outcomes);
    }

    [Theory]
    [InlineData("READY", "")]
    [InlineData("COMPLETION", "completed Rescue")]
    public void A_video_of_a_web_page_pays_when_it_was_seen_to_its_end(string news, string outcome)
    {
        Ads.ShowClip(AdMobController.AdPlacement.Rescue);
        new SceneObject("page").Add<BrowserPage>().WebViewScriptNotify(news);
        Assert.Equal(outcome, string.Join(' ', outcomes));
    }
}
