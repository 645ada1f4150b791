using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads from the main menu into the first level, or to the map.</summary>
public sealed class MenuPlay : Component
{
    /// <summary>Seconds from pressing Play, or from the end of loading, until the level or the map opens.</summary>
    private const float LeaveDelay = 0.5f;

    /// <summary>Seconds for which no tap acts on the map, as it comes in.</summary>
    private const float MapLoading = 2;

    public SceneObject? PlayButton,
        LoadingScreen;

    /// <summary>The menu goes away: nothing may open over it any more.</summary>
    internal bool IsLeaving { get; private set; }

    /// <summary>Shows that the game is loading, or else the button Play.</summary>
    internal void ShowLoading(bool isLoading)
    {
        LoadingScreen!.SetActive(isLoading);
        PlayButton!.SetActive(!isLoading);
    }

    public void OnPlayButtonPressed()
    {
        if (InputController.IsInputEnabled)
            Leave();
    }

    internal void Leave()
    {
        IsLeaving = true;
        // What opens then enables the input again.
        InputController.Instance.DisableInput();
        CallLater(nameof(OpenLevelOrMap), LeaveDelay);
    }

    private void OpenLevelOrMap()
    {
        // What opens hides the screen on top. The menu closes by itself, at the end, and has to be seen until then.
        ScreenStack.Instance.RemoveFromStack(Object);
        var isNewPlayer = UserProfile.LastUnlockedLevel == 1 && !IntroductionProgress.HasStarted;
        // Those who make levels choose one on the map: there may be no first one yet.
        if (isNewPlayer && !GameEditor.IsMakingLevels)
            OpenFirstLevel();
        else
            OpenMap();
        Object.PlayClosing();
    }

    private static void OpenFirstLevel()
    {
        IntroductionProgress.MarkStarted();
        LevelLaunch.Open(boosts: [], crownPowers: []);
        LastStep.Save(LastStep.Place.FirstLevelFromMenu);
    }

    private static void OpenMap()
    {
        LastStep.Save(LastStep.Place.MapFromMenu);
        if (MapController.Instance != null)
            MapController.Instance.State.ShowNewestEpisode();
        InputController.Instance.DisableInputFor(MapLoading);
        ScreenStack.Instance.OpenScreen(ScreenNames.Map);
    }

    /// <summary>
    /// Opens the current level at once, for other editions of the game. Map and boost window lie below it, as if the
    /// player had come from there: after the level they are on the map.
    /// </summary>
    public void PlayAtOnce()
    {
        foreach (var name in (string[])[ScreenNames.Map, ScreenNames.BoostScreen])
            if (ScreenStack.Instance.Preloaded.Find(name) is { Screen: var screen })
                ScreenStack.Instance.PushScreen(screen);
        if (GameEditor.IsMakingLevels)
            EditedLevel.FollowCurrentLevel();
        LevelLaunch.Open(boosts: [], crownPowers: []);
        Object.SetActive(false);
    }
}
