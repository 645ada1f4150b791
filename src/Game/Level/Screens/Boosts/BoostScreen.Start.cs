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
        if (this.TryTap(button, GameUIController.ButtonTypes.green_button_type_2, shutFor: null)) StartRoutine(StartGame(UserProfile.CurrentLevel, true));
    }

    public void StartGameWithDelay()
    {
        InputController.instance.DisableInput();
        StartRoutine(StartGame(UserProfile.CurrentLevel, false));
    }

    public IEnumerator<Wait> StartGame(int level, bool shouldApplyDelay)
    {
        IsStarting = true;
        if (shouldApplyDelay) yield return Wait.Seconds(StartDelay);
        IsStarting = false;
        if (LifeController.instance != null && !LifeController.instance.HasLife)
        {
            InputController.instance.EnableInput();
            StackManager.instance.Close(Object);
            if (EpisodeScreen.instance != null) EpisodeScreen.instance.OpenLifeScreen(true);
            yield break;
        }

        // It covers the map before that goes.
        GameUIController.instance.showLoadingHintScreen(Loading, FadeinLoading: true);
        yield return Wait.Seconds(LoadingOverlay.Appear);
        StackManager.instance.DisableEpisodeScreen();
        Object.OnWindowDepawned();
        OpenLevel(powerDetails, trophyPowerDetails);
    }

    /// <summary>Opens the screen of the current level and puts on it what runs a level. The order counts: each finds those before it.</summary>
    public static void OpenLevel(IEnumerable<PowerDetails> boosts, IEnumerable<PowerDetails> trophyPowers)
    {
        // The very first level is shown without a tip, which would need its time.
        StackManager.instance.SpawnUIScreen(ScreenNames.GamePlay, doRequireLoading: true, StackManager.instance.isFromGDPRScreen ? FirstLoading : Loading);
        if (AdMobController_Banner.Instance.isBannerDownloaded)
            OrientationDetector.instance.LockOrientationToPortrait(true, OrientationDetector.IsLandscape);
        Settings.SetInt(GameStart.PlayedKey, 2);
        BeginLevel(boosts, trophyPowers);
    }

    /// <summary>Begins the current level on the screen that is open.</summary>
    public static void BeginLevel(IEnumerable<PowerDetails> boosts, IEnumerable<PowerDetails> trophyPowers)
    {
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
    }

    // ---- What it costs ----

    /// <summary>All that a level costs at its start, and not before: one that can't be played costs nothing.</summary>
    public static void LevelStarted(StartedLevel start)
    {
        if (LifeController.instance != null) LifeController.instance.ReduceLife(1);
        if (HasFreePower) Settings.Delete(OwedKey);
        if (start.EventName.Length == 0 && TrophyTournamentManager.IsOn && Settings.Has(TrophyTournamentManager.ToldKey)
            && !Settings.Has(TrophyTournamentManager.LevelKey)) Settings.SetInt(TrophyTournamentManager.LevelKey, start.Level);
    }

    /// <summary>Whoever leaves a lesson before the first move has not played.</summary>
    internal static void TakeBackStart()
    {
        if (LifeController.instance != null) LifeController.instance.GiveBack();
        if (HasFreePower) Settings.SetInt(OwedKey, 1);
        Settings.Delete(TrophyTournamentManager.LevelKey);
    }

    /// <summary>The level has a boost from a clip that is still to be placed.</summary>
    private static bool HasFreePower => GameProcess.instance!.powerDetails.Exists(power => power.isGetFreePower);
}
