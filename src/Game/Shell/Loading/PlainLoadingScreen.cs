using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The plain loading screen, in one of two pictures.</summary>
public sealed class PlainLoadingScreen : LoadingOverlay
{
    private const string Girl = "img-girl", Five = "img_Event_5", Ten = "img_Event_10";

    public SceneObject? FirstContent, SecondContent;

    /// <summary>How often the game was begun. The main scene counts it, for a start may show no loading screen.</summary>
    internal static void CountLaunch() => Settings.CountUp("GameLaunchCount");

    protected override void OnEnable()
    {
        if (MapScreen.IsLoaded) base.OnEnable();
        if (FirstContent == null || SecondContent == null) return;
        var isFirst = Chance.Range(0, 2) == 0;
        FirstContent.SetActive(isFirst);
        SecondContent.SetActive(!isFirst);
        var content = isFirst ? FirstContent : SecondContent;
        content.ShowPart(Girl, !IsTournament);
        content.ShowPart(Five, IsTournament && IsFive);
        content.ShowPart(Ten, IsTournament && !IsFive);
    }
}
