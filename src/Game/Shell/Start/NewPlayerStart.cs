using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins the game for a new player. The map asks them to agree to the terms. Only then the game is loaded, behind a
/// loading screen, and the first level opens.
/// </summary>
internal static class NewPlayerStart
{
    /// <summary>
    /// Seconds that the first level has to begin after the player has agreed. Only then the map behind it is told that
    /// the game is loaded.
    /// </summary>
    private const float FirstLevelTime = 5;

    /// <param name="loader">A component of the map's screen.</param>
    internal static IEnumerator<Wait> Run(ControllersLoader loader)
    {
        var question = loader.Object.Require<MapConsent>();
        while (!question.IsAsking)
            yield return Wait.Frame;
        // The splash screen goes when the question has been drawn.
        loader.StartRoutine(FirstRender.Watch());
        while (!question.HasAgreed)
            yield return Wait.Frame;

        // The loading screen fades in over the question, and hides the road until the level comes.
        GameUIController.Instance.ShowLoadingScreen(FirstLevelTime, fadesIn: true);
        yield return Wait.Seconds(LoadingOverlay.FadeInTime);
        question.Close();
        loader.WakeControllers();
        while (!ControllersLoader.IsProfileRead)
            yield return Wait.Frame;
        MapScreen.Instance!.OnProfileRead();
        Templates.Load("Map/RoadAhead")!.Spawn();

        // Not by a wait: the level hides the map, and with that this routine ends.
        loader.CallLater(nameof(loader.NotifyGameLoaded), FirstLevelTime);
        ControllersLoader.OpenLevel();
    }
}
