using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The way into a level, and the play button that leads to the newest one.</summary>
public partial class EpisodeScreen
{
    private const string LevelText = "txt-level", MoreText = "More-Container", TrophyPart = "Trophy", LivesFullText = "lives_full_text";

    // Longer than the press of the button shuts the input.
    private const float PlayDelay = 0.51f;

    // The end of the map's return shuts the input for half a second.
    private const float LongestWait = 0.6f;

    // A double-click is over by the time the button acts: its window answers at once.
    private const float WindowPause = 0.1f;

    public SceneObject? btnPlay;

    /// <summary>The trophy is on its way to the play button.</summary>
    public bool isTrophyBtnAnimStart;

    // ---- Into a level ----

    public void OnPlayButtonPressed(Button button)
    {
        if (Press(null, GameUIController.ButtonTypes.blue_button_type_1)) StartRoutine(nameof(OnLevelButton));
    }

    public IEnumerator<Wait> OnLevelButton()
    {
        yield return Wait.Seconds(PlayDelay);
        for (var rest = LongestWait; rest > 0 && !InputController.canInput && IsOnTop; rest -= Clock.Step) yield return Wait.Frame;
        ChooseLevel(UserProfile.LastUnlokedLevel, WindowPause);
    }

    public void OnLevelButtonPressed(int levelNo) => ChooseLevel(levelNo, PressPause);

    private void ChooseLevel(int levelNo, float windowPause)
    {
        if (!InputController.canInput) return;
        var isTheme = Map != null && Map.EpisodeData._isSpecialEpisode;
        if (IsEvent && !isTheme && levelNo != LevelTournamentManager.Instance.CurrentLevelProgress) return;
        InputController.instance.DisableInputForDelay(PressPause);
        GameUIController.instance.ActivateParticleSpawner();
        if (levelNo == 0) return;
        UserProfile.SetCurrentLevel(levelNo);
        // The map has the level itself, not the form of it that was named last.
        if (GameEditor.withCreator) UserProfile.LevelName = "";
        if (!EpisodeScreenManager.OpensWonTreasureFirst() && !EpisodeScreenManager.OpensWonBoxFirst()) OpenLevelWindow(windowPause);
    }

    /// <summary>The marker is on its way to the treasure, or back to the first level, or the time is over: nothing of the tournament can be opened.</summary>
    internal static bool IsTournamentMoving => IsEvent && (LevelTournamentManager.Instance.IsRewardOwed || (Map != null && Map.ResetEventProgress > 0)
        || (TournamentManager.Instance.IsTournamentLevelRunning && LevelTournamentTimer.Instance.RemainingTime <= 0));

    /// <summary>Opens the window of the current level, or what gives lives if none is left.</summary>
    public void OpenBoostScreen(int level) => OpenLevelWindow(PressPause);

    private void OpenLevelWindow(float pause)
    {
        if (Map != null) Map.EpisodeData._callBoostScreen = false;
        if (!IsOnTop || IsTournamentMoving) return;
        if (Map != null && !IsEvent && !UserProfile.IsOpen(UserProfile.CurrentLevel)) UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
        if (LifeController.instance != null && LifeController.instance.livesCount < 1)
        {
            OpenLifeScreen(true);
            return;
        }

        if (TournamentManager.Instance.IsTournamentLevelRunning)
        {
            InputController.instance.DisableInputForDelay(pause);
            var isFive = TournamentManager.Instance.CurrentActiveTournaments.Contains(TournamentTypes.Level_5);
            Stack.SpawnUIScreen(isFive ? "LevelTournament_5_Boost" : "LevelTournament_10_Boost");
            return;
        }

        // The second click of a double-click belongs to the first.
        InputController.instance.DisableInputForDelay(pause);
        if (GameEditor.withCreator) GUIDisplay.MeanCurrentLevel();
        if (LevelReader.ChooseSource().Document is null) Stack.ShowMessage("txt_moreLevelsSoon", "msg_levelInMaking", true);
        else Stack.SpawnUIScreen(ScreenNames.BoostScreen);
    }

    public void OpenLifeScreen(bool openBoostScreen)
    {
        const string name = "Life-Refill";
        var lives = LifeController.instance;
        if (lives == null) return;
        if (lives.livesCount == lives.maxLivesCount)
        {
            TellLivesFull();
            return;
        }

        var window = Stack.SpawnUIScreen(lives.livesCount > 0 && Constants.isFacebookAvaiable ? name
            : AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.LifeScreen) ? "Life-Refill-Zero-Ad"
            : "Life-Refill-Zero");
        if (window == null) return;
        window.Name = name;
        if (window.Get<LifeScreen>() is { } screen) screen.shouldOpenBoostScreen = openBoostScreen;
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
    public void SetTitleText()
    {
        if (btnPlay == null) return;
        var isComplete = Settings.GetInt(CompleteKey) == UserProfile.TotalLevels;
        btnPlay.Require<ButtonTapSpriteChanger>().SetOpen(!isComplete);
        btnPlay.ShowPart(LevelText, !isComplete);
        btnPlay.ShowPart(MoreText, isComplete);
        if (!isComplete) SetTitleLevel(Math.Max(UserProfile.LastUnlokedLevel, 1));
    }

    private void SetTitleLevel(int level) =>
        btnPlay!.Require(LevelText).Require<TextView>().setFormattedTextWithID("txt_level", new TextFormation("###", Number(level)));

    /// <summary>The button carries the crown of a row of wins.</summary>
    /// <param name="isUpdated">The row has changed: it is read again.</param>
    public void SetTrophyOnPlayButton(bool isUpdated)
    {
        if (isTrophyBtnAnimStart || btnPlay == null || btnPlay.Find(TrophyPart) is not { } trophy) return;
        var trophies = TrophyTournamentManager.Instance;
        var status = isUpdated ? trophies.GetTrophyStatus() : trophies.TrophyStatusCount;
        var isShown = !IsEvent && status > 0 && TrophyTournamentManager.IsOn && UserProfile.LastUnlokedLevel > trophies.GetLastTrophyLevel();
        trophy.SetActive(isShown);
        if (!isShown) return;
        var crown = Math.Min((status + 1) / 2, 3);
        for (var number = 1; number <= 3; number++) trophy.ShowPart(Number(number), number == crown);
    }

    public void DisableTrophyImage()
    {
        isTrophyBtnAnimStart = true;
        if (btnPlay != null) btnPlay.ShowPart(TrophyPart, false);
    }
}
