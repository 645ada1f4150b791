using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Prepares what is around the board when a level opens, such as the music and the screen, and clears it away when the
/// level has ended.
/// </summary>
public sealed class BoardSurroundings : BoardPart
{
    /// <summary>
    /// Children of the object that holds the board. They belong to the screen, and so stay when the level ends.
    /// </summary>
    private static readonly string[] PermanentChildren = ["Board", "MaskObject", "BlackBG"];

    // ---- The level opens ----

    internal void Prepare()
    {
        EnableTouch();
        Clock.TimeScale = 1;
        EndMenuMusic();
        Analytics.Instance.LogScreen(AnalyticsScreenName());
        ResetStars();
        Board.SeasonSweets.ChooseColour();
        if (LevelScreen.Instance != null)
            PrepareScreen(LevelScreen.Instance);
    }

    private static void EnableTouch()
    {
        // New players learn to swipe with one finger.
        Stage.Current.Service<InputService>().MultiTouch = !LevelScreen.IsIntroLevel;
        // A wait for the cloud on the map would keep the board shut for a moment longer.
        CloudWait.Instance.EnableTouch();
    }

    private static void EndMenuMusic()
    {
        const float menuMusicFade = 1.5f;
        AudioManager.OnMusicChanged += LevelMusic.OnMusicSwitched;
        GameUIController.Instance.FadeOutMenuMusic(menuMusicFade);
    }

    /// <summary>What reports call the screen.</summary>
    private static string AnalyticsScreenName()
    {
        var tournaments = TimedEvents.Instance;
        if (tournaments.HasFiveLevels)
            return "level_5_gameplay";
        return tournaments.RunningEvents.Contains(TimedEventKind.Level_10) ? "level_10_gameplay" : "gameplay";
    }

    private void ResetStars()
    {
        Settings.SetInt(StarFlights.StarsKey, 0);
        Board.NewStars.SetEarlierStars(StarsBefore());
    }

    /// <summary>
    /// The stars that the player has from this level already. 0 in levels of events, whatever the player has there.
    /// </summary>
    private static int StarsBefore()
    {
        if (UserProfile.Instance == null || UserProfile.PlayedEventName.Length > 0)
            return 0;
        return LevelRecords.Find(UserProfile.CurrentLevel, "") is { } record ? record.LevelStar : 0;
    }

    private static void PrepareScreen(LevelScreen screen)
    {
        screen.OnBoardEnabled();
        screen.Object.Find(LevelScreen.LevelNumber).SetShown(true);
        CreatorPanelPlace.MoveAside();
    }

    // ---- The level has ended ----

    internal void CleanUp()
    {
        Stage.Current.Service<InputService>().MultiTouch = false;
        Clock.TimeScale = 1;
        AudioManager.OnMusicChanged -= LevelMusic.OnMusicSwitched;
        RemoveLooseObjects();
        HideEffects();
        // The aim may have lit a button in the bar of powers, which the next level uses, too.
        Board.Aim.RestoreTargets();

        CreatorPanelPlace.MoveBack();
        var isNextBoardThere = Board.Instance != null && Board.Instance != Board;
        if (LevelScreen.Instance != null && !isNextBoardThere)
            LevelScreen.Instance.OnBoardDisabled();
    }

    /// <summary>Removes what the level has put on the board's object, and has not taken away itself.</summary>
    private void RemoveLooseObjects()
    {
        foreach (var child in Object.Children)
            if (!PermanentChildren.Contains(child.Name))
                Destroy(child);
    }

    private static void HideEffects()
    {
        // The program may be closing.
        if (!GameUIController.HasInstance)
            return;
        foreach (var effect in ParticleSpawner.ParticlePoolRoot.Children)
            effect.SetActive(false);
    }
}
