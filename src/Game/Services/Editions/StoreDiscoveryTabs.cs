using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the tabs equally wide on a page about other games. Only the editions of some stores have that page.
/// </summary>
public sealed class StoreDiscoveryTabs : Component
{
    private const float TabWidth = 370;

    private static readonly string[] Tabs = ["NewMatch-Content", "ALLPuzzle-Content", "DailyPuzzle-Content"];

    /// <summary>Holds the tabs.</summary>
    public SceneObject? TabBar;

    public void SetTabWidths()
    {
        if (TabBar == null)
            return;
        foreach (var name in Tabs)
            if (TabBar.Find(name) is { } tab)
                tab.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
