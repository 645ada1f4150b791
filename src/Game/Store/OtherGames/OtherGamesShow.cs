using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fetches all pictures of our other games at once, then shows whatever has to do with them: also what no way of the game leads to.
/// Without a network it shows the same before they have come.
/// </summary>
public sealed class OtherGamesShow : Component
{
    private const float Timeout = 15;

    public SceneObject? Wall { get; set; }

    protected override void OnStart()
    {
        StartRoutine(Show());
    }

    private IEnumerator<Wait> Show()
    {
        var lists = OtherGamesController.Instance;
        lists.BeginNow();
        var end = Clock.Real + Timeout;
        while (!lists.HasAllPictures && Clock.Real < end) yield return Wait.Frame;
        yield return StartRoutine(lists.DownloadWideIcons(lists.ShownGameIds));
        while (!lists.HasWideIcons && Clock.Real < end) yield return Wait.Frame;
        if (Wall != null) Wall.SetActive(true);
    }

    /// <summary>The button has the name of its window.</summary>
    private void OnWindow(Button button) => ScreenStack.Instance.OpenScreen(button.Object.Name);
}
