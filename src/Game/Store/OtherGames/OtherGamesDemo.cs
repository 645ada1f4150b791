using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The scene "HouseAds", for the makers of this game: shows every window, banner and icon for the maker's other games,
/// also those that players never get to see. Before that it downloads all pictures, but waits for them only a while.
/// </summary>
public sealed class OtherGamesDemo : Component
{
    /// <summary>Seconds in which all pictures together have to come. Then the makers see what there is.</summary>
    private const float Timeout = 15;

    /// <summary>The parent of all that is shown; hidden at first.</summary>
    public SceneObject? Wall { get; set; }

    protected override void OnStart() => StartRoutine(Show());

    private IEnumerator<Wait> Show()
    {
        var games = OtherGamesController.Instance;
        games.LoadAllNow();
        var end = Clock.RealTime + Timeout;
        while (!games.HasAllPictures && Clock.RealTime < end)
            yield return Wait.Frame;
        yield return StartRoutine(games.Pictures.WideBanners.Download(this, games.Downloaded.ForEverybody));
        while (!games.Pictures.WideBanners.AreComplete && Clock.RealTime < end)
            yield return Wait.Frame;
        Wall!.SetActive(true);
    }

    /// <summary>The template's buttons call this. Each has the name of the window that it opens.</summary>
    private void OnWindow(Button button) => ScreenStack.Instance.OpenScreen(button.Object.Name);
}
