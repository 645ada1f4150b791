using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The plain loading screen, in one of two pictures.</summary>
public sealed class Loading : LoadingOverlay
{
    private const string Girl = "img-girl", Five = "img_Event_5", Ten = "img_Event_10";

    public SceneObject? content1, content2;

    /// <summary>How often the game was begun. The main scene counts it, for a start may show no loading screen.</summary>
    internal static void CountLaunch() => Settings.CountUp("GameLaunchCount");

    protected override void OnEnable()
    {
        if (EpisodeScreen.IsLoaded) base.OnEnable();
        if (content1 == null || content2 == null) return;
        var isFirst = Chance.Range(0, 2) == 0;
        content1.SetActive(isFirst);
        content2.SetActive(!isFirst);
        var content = isFirst ? content1 : content2;
        content.ShowPart(Girl, !IsTournament);
        content.ShowPart(Five, IsTournament && IsFive);
        content.ShowPart(Ten, IsTournament && !IsFive);
    }
}
