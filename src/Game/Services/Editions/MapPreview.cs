using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows new players the map for a moment before their first level opens. For other editions of the game: in this one
/// a loading picture hides the map until the level is there.
/// </summary>
internal static class MapPreview
{
    /// <summary>Seconds before the map opens, and for which it is seen.</summary>
    private const float Delay = 1,
        TimeOnMap = 1;

    internal static IEnumerator<Wait> ShowBeforeLevel()
    {
        // Two previews at a time would start the level twice, for two lives.
        if (IntroductionProgress.IsOnMap)
            yield break;
        IntroductionProgress.StartOnMap();
        yield return Wait.Seconds(Delay);
        // The player has started a level meanwhile.
        if (!IntroductionProgress.IsOnMap)
            yield break;
        InputController.Instance.DisableInputFor(TimeOnMap);
        ScreenStack.Instance.OpenScreen(ScreenNames.Map);
        yield return Wait.EndOfFrame;
        // The map would open windows, as it does after each level.
        MapController.Instance!.Object.Require<ReturnToMap>().Stop();
        yield return Wait.Seconds(TimeOnMap);
        GameUIController.Instance.ShowLoadingHintScreen(LevelLaunch.LoadingTime, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        LevelLaunch.Open(boosts: [], crownPowers: []);
    }
}
