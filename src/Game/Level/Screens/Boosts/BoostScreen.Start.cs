using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way into the level, and what it costs as soon as its board stands.</summary>
public partial class BoostScreen
{
    private const float StartDelay = 0.4f - LoadingOverlay.Appear, Loading = 2, FirstLoading = 1;

    /// <summary>"Play" has been tapped, and the board opens in a moment.</summary>
    protected bool IsStarting { get; private set; }

    public void OnPlayButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button, shutFor: null)) StartRoutine(LeaveForLevel(true));
    }

    public void StartLevel()
    {
        InputController.Instance.DisableInput();
        StartRoutine(LeaveForLevel(false));
    }

    public IEnumerator<Wait> LeaveForLevel(bool shouldApplyDelay)
    {
        IsStarting = true;
        if (shouldApplyDelay) yield return Wait.Seconds(StartDelay);
        if (LifeController.Instance != null && !LifeController.Instance.HasLife)
        {
            IsStarting = false;
            InputController.Instance.EnableInput();
            ScreenStack.Instance.Close(Object);
            if (MapScreen.Instance != null) MapScreen.Instance.OpenLifeScreen(true);
            yield break;
        }

        // It covers the map before that goes.
        GameUIController.Instance.ShowLoadingHintScreen(Loading, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.Appear);
        IsStarting = false;
        ScreenStack.Instance.HideMap();
        Object.PlayClosing();
        OpenLevel(OfferedBoosts, crownPowers);
    }

    /// <summary>Opens the screen of the current level and puts on it what runs a level. The order counts: each finds those before it.</summary>
    public static void OpenLevel(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        ScreenStack.Instance.OpenScreen(ScreenNames.Level, requiresLoading: true, Loading);
        BeginOnScreen(boosts, crownPowers);
    }

    /// <summary>Opens the current level below a loading picture that is shown already. The tip of other levels would need its time.</summary>
    public static void OpenLevelWithoutTip()
    {
        InputController.Instance.DisableInputFor(FirstLoading);
        UserProfile.Instance.ReleaseMemory();
        ScreenStack.Instance.OpenScreen(ScreenNames.Level);
        BeginOnScreen([], []);
    }

    private static void BeginOnScreen(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        if (AdMobBanner.Instance.IsLoaded) OrientationDetector.Instance.LockUpright();
        Settings.SetInt(GameStart.PlayedKey, 2);
        BeginLevel(boosts, crownPowers);
    }

    /// <summary>Begins the current level on the screen that is open.</summary>
    public static void BeginLevel(IEnumerable<PowerChoice> boosts, IEnumerable<RewardItem> crownPowers)
    {
        var screen = LevelScreen.Instance!;
        // A level that was left without its end would still hold the place.
        if (LevelController.Instance != null) screen.ResetLevel();
        var panel = screen.LevelRoot!;
        var level = panel.Add<LevelController>();
        level.OfferedBoosts.AddRange(boosts);
        level.CrownPowers.AddRange(crownPowers);
        panel.Add<Board>();
        panel.Add<LevelReader>();
        panel.Add<HintFinder>();
    }

    // ---- What it costs ----

    /// <summary>All that a level costs at its start, and not before: one that can't be played costs nothing.</summary>
    public static void LevelStarted(StartedLevel start)
    {
        if (LifeController.Instance != null) LifeController.Instance.TakeLife();
        if (HasFreePower) Settings.Delete(OwedKey);
        if (start.EventName.Length == 0 && TrophyTournamentManager.CanWinCrowns && Settings.Has(TrophyTournamentManager.ToldKey)
            && !Settings.Has(TrophyTournamentManager.LevelKey)) Settings.SetInt(TrophyTournamentManager.LevelKey, start.Level);
    }

    /// <summary>Whoever leaves a lesson before the first move has not played.</summary>
    internal static void TakeBackStart()
    {
        if (LifeController.Instance != null) LifeController.Instance.GiveBack();
        if (HasFreePower) Settings.SetInt(OwedKey, 1);
        Settings.Delete(TrophyTournamentManager.LevelKey);
    }

    /// <summary>The level has a boost from a clip that is still to be placed.</summary>
    private static bool HasFreePower => LevelController.Instance!.OfferedBoosts.Exists(power => power.IsFree);
}
