using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level: its goals, the stars already won, the boosts to choose from and the button that starts it.
/// The records of the boosts are handed to the level as they are, so closing the window leaves them alone.
/// </summary>
public partial class BoostScreen : Component, IBackKeyHandler, IWindow
{
    /// <summary>Settings key: 1 if what was chosen last time stays chosen.</summary>
    internal const string CarryKey = "boostscreen_powers_carryforward";

    public TextView? TitleText;

    protected virtual string ReportedName => "boost_screen";

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        AdMobController.OnAdVideoCompleted += OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed += OnAdVideoFailed;
        AdMobController.OnClipReady += ShowVideoButton;

        var level = UserProfile.CurrentLevel;
        if (level >= LastLevel && Internet.IsReachable) AdMobInterstitial.Instance.RequestInterstitial();

        KeepSelection();
        SetTitleText();
        ShowObjectives();
        ShowStars(StarsOf(level));
        ShowBoosts();
        GrantOwedPower();
        var isFeast = LevelScreen.IsThemeLevel && UserProfile.CurrentTheme.Contains("Valentine", StringComparison.Ordinal);
        ShowPower(PowerIds.BombPlusStripe, "img-power_T", isFeast);
        ShowPower(PowerIds.BombPlusStripe, "img-power", !isFeast);
        PlanTournamentHelp();
    }

    protected override void OnDisable()
    {
        foreach (var (power, price) in purchasedPowers) Analytics.Instance.LogPowerPurchase(power, price);
        purchasedPowers.Clear();
        AdMobController.OnAdVideoCompleted -= OnAdVideoCompleted;
        AdMobController.OnAdVideoFailed -= OnAdVideoFailed;
        AdMobController.OnClipReady -= ShowVideoButton;
        RemoveBoostHelp();
        isVideoAwaited = false;
    }

    public bool OnBackButton() => true;

    bool IWindow.GoesWithLevel => true;

    /// <summary>It had moved out of sight when the level began; its tweens must end where it stands now.</summary>
    void IWindow.OnOpened()
    {
        var content = Object.Find("SafeArea/BoostScreen-Content");
        if (content == null) return;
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
            TitleText.SetFormattedTextById("txt_level", new TextPlaceholder("###", UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture)));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    // ---- Stars ----

    /// <summary>A level below the newest has been won, so it shows one star at least.</summary>
    private static int StarsOf(int level)
    {
        var records = UserProfile.PlayedEventName.Length > 0 ? UserProfile.EventLevelRecords : UserProfile.LevelRecords;
        if (records.Find(one => one.LevelNo == level) is not { } record) return 0;
        return record.LevelStar == 0 && level != LastLevel ? 1 : record.LevelStar;
    }

    private static int LastLevel => UserProfile.PlayedEventName.Length > 0 ? UserProfile.LastUnlockedEventLevel : UserProfile.LastUnlockedLevel;

    private void ShowStars(int stars)
    {
        var place = Object.Find("SafeArea/BoostScreen-Content/MainContent/Stars-Content/Stars-Back");
        if (place == null) return;
        for (var star = 1; star <= 3; star++) place.Require($"star-{star}/star-active").LocalScale = stars >= star ? Vector3.One : Vector3.Zero;
    }
}
