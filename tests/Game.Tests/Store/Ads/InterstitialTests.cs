using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Store;

/// <summary>Advertising clips between two levels: after which levels one is shown, and how often.</summary>
public sealed class InterstitialTests : StageTest
{
    private static AdMobInterstitial Clips => AdMobInterstitial.Instance;

    /// <summary>The numbers that these tests speak of.</summary>
    public InterstitialTests()
    {
        var remote = FirebaseController.Instance.Config;
        (remote.FirstReviewLevel, remote.AdLevelsBeforeReviewText) = (13, "3,5");
        (remote.SecondReviewLevel, remote.SessionsBetweenReviews) = (48, 5);
        remote.LevelsWithoutAdsBeforeReview = 4;
        ClipFrequency.SetLevelsPerClip(3);
    }

    private static int Shown =>
        Online.Current.History.Count(line => line.StartsWith("show clip between levels", StringComparison.Ordinal));

    /// <summary>A session in which clips may be loaded; each one is closed at once.</summary>
    private void Start(int newest, int session = 2)
    {
        Online.Switches.ForcedClipResult = AdResult.Closed;
        Settings.SetInt(SessionManager.CountKey, session);
        SetLevels(newest);
        AdService.Instance.StartOnceOnline();
        Stage.Run(2.5f);
    }

    /// <param name="level">The one that the player has chosen.</param>
    /// <param name="newest">The one that the player has reached; the same if none is given.</param>
    private static void SetLevels(int level, int? newest = null)
    {
        UserProfile.SetLastUnlockedLevel(newest ?? level);
        UserProfile.SetCurrentLevel(level);
    }

    /// <summary>
    /// Until level 13 only the levels 3 and 5 have clips. From the fifth session after a review on there are none from
    /// level 44 to 48, where the player will be asked for a second review of the game.
    /// </summary>
    /// <param name="session">How often the game has been started.</param>
    /// <param name="review">The session in which the player was asked for a review; 0 if none was.</param>
    [Theory]
    [InlineData(1, 0, 3, 3, true, true)]
    [InlineData(2, 0, 3, 3, true, true)]
    [InlineData(2, 0, 4, 4, false, false)]
    [InlineData(2, 0, 8, 30, false, false)]
    [InlineData(2, 0, 12, 12, false, false)]
    [InlineData(2, 0, 13, 12, false, true)]
    [InlineData(2, 0, 13, 13, true, true)]
    [InlineData(6, 2, 45, 45, true, true)]
    [InlineData(7, 2, 43, 43, true, true)]
    [InlineData(7, 2, 44, 44, false, false)]
    [InlineData(7, 2, 48, 48, false, false)]
    [InlineData(7, 2, 49, 49, true, true)]
    public void Only_some_levels_have_a_clip_behind_them(
        int session,
        int review,
        int level,
        int newest,
        bool mayLoad,
        bool mayShow
    )
    {
        Settings.SetInt(SessionManager.CountKey, session);
        Settings.SetInt(StoreReviewManager.LastSessionKey, review);
        SetLevels(level, newest);
        Assert.Equal((mayLoad, mayShow), (ClipLevels.CanLoadNow(), ClipLevels.CanShowNow()));
    }

    [Fact]
    public void The_first_session_can_be_kept_free_of_clips()
    {
        Settings.SetInt(SessionManager.CountKey, 1);
        FirebaseController.Instance.Config.AdsInFirstSessionSwitch = "false";
        SetLevels(20);
        Assert.False(ClipLevels.CanShowNow());
        SetLevels(5);
        Assert.True(ClipLevels.CanShowNow());
    }

    [Fact]
    public void Every_third_end_of_a_level_has_one_and_the_first_of_a_later_session()
    {
        Assert.Equal("no no yes no no yes", EndLevels(6));

        ClipFrequency.OnSessionStarted(1);
        Assert.Equal("no", EndLevels(1));
        ClipFrequency.OnSessionStarted(2);
        Assert.Equal("yes no no yes", EndLevels(4));

        FirebaseController.Instance.Config.Apply(new Dictionary<string, string> { ["ads_frequency_attempt"] = "2" });
        Assert.Equal("no yes", EndLevels(2));

        // Whether a clip is due after each of so many levels.
        static string EndLevels(int count) =>
            string.Join(
                ' ',
                Enumerable
                    .Range(0, count)
                    .Select(_ =>
                    {
                        ClipFrequency.CountLevelEnd();
                        return ClipFrequency.TryTakeTurn() ? "yes" : "no";
                    })
            );
    }

    [Fact]
    public void A_clip_is_loaded_once_and_shown_once()
    {
        Start(20);
        Assert.False(Clips.IsClipAvailable());
        Assert.False(Clips.TryShowClip());

        // Two requests load one clip.
        Clips.RequestClip();
        Clips.RequestClip();
        Stage.Run(0.2f);
        Assert.Single(Online.Current.History, line =>
            line.StartsWith("load clip between levels", StringComparison.Ordinal)
        );

        Online.Switches.IsOffline = true;
        Assert.False(Clips.IsClipAvailable());
        Online.Switches.IsOffline = false;
        Assert.True(Clips.IsClipAvailable());

        // Once shown, it is used up.
        Assert.True(Clips.TryShowClip());
        Stage.Run(0.2f);
        Assert.Equal(1, Shown);
        Assert.False(Clips.IsClipAvailable());
        Assert.False(Clips.TryShowClip());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ad_removal_bought_while_a_clip_waits_or_is_on_its_way_keeps_it_away(bool isLoaded)
    {
        Start(20);
        Clips.RequestClip();
        if (isLoaded)
            Stage.Run(0.2f);
        Settings.SetInt("removeAds", 1);
        Stage.Run(0.2f);
        Assert.Equal((false, false), (Clips.IsClipAvailable(), Clips.TryShowClip()));

        // It is gone for good, not only held back.
        Settings.SetInt("removeAds", 0);
        Assert.False(Clips.IsClipAvailable());
    }

    [Fact]
    public void Something_that_keeps_clips_away_ends_the_asking()
    {
        Start(20);
        Online.Switches.AreClipsDisabled = true;
        Online.Switches.ClipFailure = "no JavascriptEngine here";
        Clips.RequestClip();
        Stage.Run(0.2f);

        Online.Switches.AreClipsDisabled = false;
        Clips.RequestClip();
        Stage.Run(0.2f);
        Assert.Equal((true, false), (Clips.HasAdBlocker, Clips.IsClipAvailable()));
    }

    [Fact]
    public void A_crash_report_says_which_advertisements_were_there_and_whether_one_was_open()
    {
        var reports = new NotedReports();
        Online.Current.Services.Telemetry = reports;
        Start(20);
        Online.Switches.ForcedClipResult = null;
        AdMobBanner.Instance.Switch(true);
        Stage.Run(6);
        Clips.RequestClip();
        Stage.Run(0.2f);

        // Each kind of advertisement names its service and its own answer.
        foreach (var kind in new[] { "video_ad_f", "interstitial_ad", "banner_ad" })
            Assert.Equal(
                ("ClipAds", true),
                (reports.Keys[$"{kind}_adapter"], int.TryParse(reports.Keys[$"{kind}_response_id"], out _))
            );
        var answers = reports
            .Keys.Where(key => key.Key.EndsWith("_response_id", StringComparison.Ordinal))
            .Select(key => key.Value);
        Assert.Equal(3, answers.Distinct().Count());

        Clips.TryShowClip();
        Stage.Run(ClipScreen.ClosableAfter + 0.5f);
        Assert.Equal("admob_interstitial_open", reports.Breadcrumbs[^1]);

        ServiceWindow.Newest!.OnClose();
        Stage.Run(0.2f);
        Assert.Equal(
            ["admob_interstitial_show", "admob_interstitial_open", "admob_interstitial_close"],
            reports.Breadcrumbs[^3..]
        );
    }
}
