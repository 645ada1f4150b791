using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level: its goals, the stars already won, the boosts to choose from and the button that starts
/// it. It is hidden and not removed when it closes, so the boosts that were chosen are still known when it opens the
/// next time.
/// </summary>
public partial class BoostScreen : Component, IBackKeyHandler, IWindow
{
    /// <summary>
    /// Settings key, set from outside: 1 if the boosts that were chosen for the level before stay chosen.
    /// </summary>
    internal const string CarryKey = "boostscreen_powers_carryforward";

    private const string ContentPath = "SafeArea/BoostScreen-Content";

    public TextView? TitleText;

    /// <summary>The name of this window in reports.</summary>
    protected virtual string ReportedName => "boost_screen";

    /// <summary>The last level that the player has reached, on the road or in the event that is being played.</summary>
    private static int NewestLevel =>
        UserProfile.PlayedEventName.Length > 0 ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        AdMobController.OnClipReady += ShowVideoButton;

        var level = UserProfile.CurrentLevel;
        if (level >= NewestLevel && Internet.IsReachable)
            AdMobInterstitial.Instance.RequestInterstitial();

        ForgetOldChoices();
        SetTitleText();
        // Before the boosts are shown: this hides the buttons of those that don't fit this kind of level.
        ShowObjectives();
        ShowStars(StarsOf(level));
        RefreshBoosts();
        GrantOwedBoost();
        ShowPictureOfSeason();
        PlanTournamentHelp();
    }

    protected override void OnDisable()
    {
        foreach (var (boost, price) in purchasedPowers)
            Analytics.Instance.LogPowerPurchase(boost, price);
        purchasedPowers.Clear();
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        AdMobController.OnClipReady -= ShowVideoButton;
        RemoveBoostHelp();
        isVideoAwaited = false;
    }

    public bool OnBackButton() => true;

    bool IWindow.GoesWithLevel => true;

    /// <summary>
    /// When a level began, the content slid off the screen and has stayed there. It comes back here, and its tweens are
    /// told to end at this place.
    /// </summary>
    void IWindow.OnOpened()
    {
        var content = Object.Find(ContentPath);
        if (content == null)
            return;
        content.AnchoredPosition = default;
        foreach (var tween in content.Components.OfType<PreparedTween>().ToArray())
        {
            tween.To = tween.To with { Y = content.AnchoredPosition.Y, Z = 0 };
            tween.Rebuild();
        }
    }

    public virtual void SetTitleText()
    {
        if (TitleText != null)
            TitleText.SetFormattedTextById(
                "txt_level",
                new TextPlaceholder("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture))
            );
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>In special levels around Valentine's Day one boost has another picture.</summary>
    private void ShowPictureOfSeason()
    {
        if (ButtonOf(PowerIds.BombPlusStripe) is not { } button)
            return;
        var isValentine = LevelScreen.IsSeasonLevel && Seasons.Current.Contains("Valentine", StringComparison.Ordinal);
        button.ShowPart("img-power_T", isValentine);
        button.ShowPart("img-power", !isValentine);
    }

    // ---- Stars ----

    private static int StarsOf(int level)
    {
        var records = UserProfile.PlayedEventName.Length > 0 ? EventLevels.Records : LevelRecords.Road;
        if (records.Find(one => one.LevelNo == level) is not { } record)
            return 0;
        // A level before the newest one has been won, whatever its record says, and a win brings one star at least.
        return record.LevelStar == 0 && level != NewestLevel ? 1 : record.LevelStar;
    }

    private void ShowStars(int stars)
    {
        var place = Object.Find(ContentPath + "/MainContent/Stars-Content/Stars-Back");
        if (place == null)
            return;
        for (var star = 1; star <= 3; star++)
            place.Require($"star-{star}/star-active").LocalScale = stars >= star ? Vector3.One : Vector3.Zero;
    }
}
