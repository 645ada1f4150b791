using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window before a level: its number, the stars already won, and the button that starts it.</summary>
public sealed class BoostScreen : Component, INavigationController, IWindow
{
    private const float StartDelay = 0.4f, Loading = 2;

    public TextView? levelTitle;

    /// <summary>Boosts chosen for the level, and powers won with a row of wins.</summary>
    public List<PowerDetails> powerDetails = [], trophyPowerDetails = [];

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreenName("boost_screen");
        var level = UserProfile.CurrentLevel;
        if (levelTitle != null) levelTitle.setFormattedTextWithID("txt_level", new TextFormation("###", level.ToString(CultureInfo.InvariantCulture)));
        ShowStars(StarsOf(level));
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

    public void OnPlayButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInput();
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.green_button_type_2, true);
        StartRoutine(StartGame(UserProfile.CurrentLevel, true));
    }

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);

    public void StartGameWithDelay()
    {
        InputController.instance.DisableInput();
        StartRoutine(StartGame(UserProfile.CurrentLevel, false));
    }

    /// <summary>Takes a life and opens the board.</summary>
    public IEnumerator<Wait> StartGame(int level, bool shouldApplyDelay)
    {
        if (LifeController.instance != null) LifeController.instance!.ReduceLife(1);
        if (shouldApplyDelay) yield return Wait.Seconds(StartDelay);
        StackManager.instance.DisableEpisodeScreen();
        Object.OnWindowDepawned();
        OpenLevel(level, powerDetails, trophyPowerDetails);
    }

    /// <summary>Opens the level's screen and puts on it what runs a level. The order counts: each finds those before it.</summary>
    public static void OpenLevel(int level, IEnumerable<PowerDetails> boosts, IEnumerable<PowerDetails> trophyPowers)
    {
        const string trophyLevelKey = "TrophyLevelStatus";
        StackManager.instance.SpawnUIScreen(ScreenNames.GamePlay, true, Loading);
        if (AdMobController_Banner.Instance.isBannerDownloaded)
            OrientationDetector.instance.LockOrientationToPortrait(true, OrientationDetector.instance.currentOrientation == OrientationDetector.LandscapeLeft);
        Settings.SetInt(GameStart.PlayedKey, 2);

        var screen = GamePlayUI.instance!;
        // A level that was left without its end would still hold the place.
        if (GameProcess.instance != null) screen.ResetLevel();
        var panel = screen.GamePlayRootPanel!;
        var process = panel.Add<GameProcess>();
        process.powerDetails.AddRange(boosts);
        process.TrophyPowerDetails.AddRange(trophyPowers);
        panel.Add<GamePlay>();
        panel.Add<LevelReader>();
        panel.Add<MatchIndicator>();
        if (UserProfile.RunningEvent.Length == 0 && Trophy_Timer.Instance.TrophyTime > 0 && Settings.Has("TrophyTournamentPopup")
            && !Settings.Has(trophyLevelKey)) Settings.SetInt(trophyLevelKey, level);
    }

    /// <summary>A level below the newest has been won, so it shows one star at least.</summary>
    private static int StarsOf(int level)
    {
        var isSpecial = UserProfile.RunningEvent.Length > 0;
        var record = (isSpecial ? UserProfile.ThemelevelDetails : UserProfile.LevelDetails).Find(one => one.LevelNo == level);
        if (record is null) return 0;
        var last = isSpecial ? UserProfile.Theme_LastUnlokedLevel : UserProfile.LastUnlokedLevel;
        return record.LevelStar == 0 && level != last ? 1 : record.LevelStar;
    }

    private void ShowStars(int stars)
    {
        var place = Object.Find("SafeArea/BoostScreen-Content/MainContent/Stars-Content/Stars-Back");
        if (place == null) return;
        for (var star = 1; star <= 3; star++) place.Require($"star-{star}/star-active").LocalScale = stars >= star ? Vector3.One : Vector3.Zero;
    }
}

/// <summary>What the windows around a level have in common.</summary>
internal static class WindowTaps
{
    private const float TapTime = 0.5f;

    /// <summary>Answers a tap on a button of a window and calls the window's method a moment later.</summary>
    public static void Tap(this Component window, Button button, GameUIController.ButtonTypes kind, string method, float? delay = null)
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(TapTime);
        GameUIController.instance.OnButtonTap(button, kind, true);
        window.CallLater(method, delay ?? GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    public static void CloseWithTap(this Component window, Button button, string method) =>
        window.Tap(button, GameUIController.ButtonTypes.close_button, method);
}
