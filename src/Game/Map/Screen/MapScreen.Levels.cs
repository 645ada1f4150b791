using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way into a level, and the play button that leads to the newest one.</summary>
public partial class MapScreen
{
    private const string LevelText = "txt-level", MoreText = "More-Container", TrophyPart = "Trophy", LivesFullText = "lives_full_text";

    // Longer than the press of the button shuts the input.
    private const float PlayDelay = 0.51f;

    // The end of the map's return shuts the input for half a second.
    private const float LongestWait = 0.6f;

    // A double-click is over by the time the button acts: its window answers at once.
    private const float WindowPause = 0.1f;

    public SceneObject? PlayButton;

    // ---- Into a level ----

    public void OnPlayButtonPressed(Button button)
    {
        if (Press(null)) StartRoutine(nameof(ChooseNewestLevel));
    }

    public IEnumerator<Wait> ChooseNewestLevel()
    {
        yield return Wait.Seconds(PlayDelay);
        for (var rest = LongestWait; rest > 0 && !InputController.IsInputEnabled && IsOnTop; rest -= Clock.Step) yield return Wait.Frame;
        ChooseLevel(UserProfile.LastUnlockedLevel, WindowPause);
    }

    public void OnLevelButtonPressed(int levelNumber) => ChooseLevel(levelNumber, PressPause);

    private void ChooseLevel(int levelNumber, float windowPause)
    {
        if (!InputController.IsInputEnabled) return;
        var isTheme = Map != null && Map.State.IsTheme;
        if (IsEvent && !isTheme && levelNumber != UserProfile.LastUnlockedEventLevel) return;
        InputController.Instance.DisableInputFor(PressPause);
        GameUIController.Instance.ActivateParticleSpawner();
        if (levelNumber == 0) return;
        UserProfile.SetCurrentLevel(levelNumber);
        // The map has the level itself, not the form of it that was named last.
        if (GameEditor.IsMakingLevels) EditedLevel.Rename("");
        if (!MapController.OpensWonTreasureFirst() && !MapController.OpensWonBoxFirst()) OpenLevelWindow(windowPause);
    }

    /// <summary>The pin is on its way to the treasure, or back to the first level, or the time is over: nothing of the tournament can be opened.</summary>
    internal static bool IsTournamentMoving => IsEvent && (LevelTournamentManager.Instance.IsRewardOwed || (Map != null && Map.StartsOverFrom > 0)
        || (TournamentManager.Instance.IsInTournament && LevelTournamentClock.Instance.RemainingTime <= 0));

    /// <summary>Opens the window of the current level, or what gives lives if none is left.</summary>
    public void OpenBoostScreen(int level) => OpenLevelWindow(PressPause);

    private void OpenLevelWindow(float pause)
    {
        if (Map != null) Map.State.ForgetBoostScreen();
        if (!IsOnTop || IsTournamentMoving) return;
        if (Map != null && !IsEvent && !UserProfile.IsOpen(UserProfile.CurrentLevel)) UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        if (LifeController.Instance != null && LifeController.Instance.LivesCount < 1)
        {
            OpenLifeScreen(true);
            return;
        }

        if (TournamentManager.Instance.IsInTournament)
        {
            InputController.Instance.DisableInputFor(pause);
            var isFive = TournamentManager.Instance.RunningEvents.Contains(TournamentType.Level_5);
            Stack.OpenScreen(isFive ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost");
            return;
        }

        // The second click of a double-click belongs to the first.
        InputController.Instance.DisableInputFor(pause);
        if (GameEditor.IsMakingLevels) EditedLevel.FollowNumber();
        if (LevelReader.ChooseSource().Document is null) Stack.ShowMessage("txt_moreLevelsSoon", "msg_levelInMaking", true);
        else Stack.OpenScreen(ScreenNames.BoostScreen);
    }

    public void OpenLifeScreen(bool openBoostScreen)
    {
        const string name = "Life-Refill";
        var lives = LifeController.Instance;
        if (lives == null) return;
        if (lives.LivesCount == LifeController.MaxLivesCount)
        {
            TellLivesFull();
            return;
        }

        var window = Stack.OpenScreen(lives.LivesCount > 0 && Constants.IsFacebookAvailable ? name
            : AdMobController.Instance.IsAdAvailable() ? "Life-Refill-Zero-Ad"
            : "Life-Refill-Zero");
        if (window == null) return;
        window.Name = name;
        if (openBoostScreen && window.Get<LifeScreen>() is { } screen) screen.LeadToLevel();
    }

    private void TellLivesFull()
    {
        if (Object.Find(LivesFullText) != null || ParticleSpawner.ParticlePool.Spawn(LivesFullText) is not { } text) return;
        text.SetParent(Object, false);
        text.LocalScale = Vector3.One;
        text.AnchoredPosition3 = new Vector3(0, OrientationDetector.IsLandscape ? 190 : 365, 0);
    }

    // ---- The play button ----

    /// <summary>Settings key: how many levels the game had when the player had won them all.</summary>
    internal const string CompleteKey = "gameComplete";

    /// <summary>Names the newest level; after the last one there is nothing to play.</summary>
    public void UpdatePlayButton()
    {
        if (PlayButton == null) return;
        var isComplete = Settings.GetInt(CompleteKey) == UserProfile.TotalLevels;
        PlayButton.Require<ButtonTapSpriteChanger>().SetOpen(!isComplete);
        PlayButton.ShowPart(LevelText, !isComplete);
        PlayButton.ShowPart(MoreText, isComplete);
        if (!isComplete) SetPlayButtonLevel(Math.Max(UserProfile.LastUnlockedLevel, 1));
    }

    private void SetPlayButtonLevel(int level) =>
        PlayButton!.Require(LevelText).Require<TextView>().SetFormattedTextById("txt_level", new TextPlaceholder("###", Number(level)));

    /// <summary>The button carries the crown of a row of wins.</summary>
    /// <param name="isUpdated">The row has changed: it is read again.</param>
    public void ShowCrownOnPlayButton(bool isUpdated)
    {
        if (IsCrownChanging || PlayButton == null || PlayButton.Find(TrophyPart) is not { } trophy) return;
        var trophies = TrophyTournamentManager.Instance;
        var status = isUpdated ? trophies.GetWins() : trophies.ShownWins;
        var isShown = !IsEvent && status > 0 && TrophyTournamentManager.CanWinCrowns && UserProfile.LastUnlockedLevel > trophies.LastCountedLevel;
        trophy.SetActive(isShown);
        if (!isShown) return;
        var crown = Math.Min((status + 1) / 2, 3);
        for (var number = 1; number <= 3; number++) trophy.ShowPart(Number(number), number == crown);
    }

    private static bool IsCrownChanging => Map != null && Map.FlyingCrown != null && Map.FlyingCrown.IsChanging;

    public void HideCrown()
    {
        if (PlayButton != null) PlayButton.ShowPart(TrophyPart, false);
    }
}
