using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The tabs of a page about other games that only a store's edition has. There they are all equally wide.
/// </summary>
public sealed class StoreDiscoveryTabs : Component
{
    private const float TabWidth = 370;

    private static readonly string[] Tabs = ["NewMatch-Content", "ALLPuzzle-Content", "DailyPuzzle-Content"];

    /// <summary>Holds the tabs.</summary>
    public SceneObject? TabBar;

    public void SetTabWidths()
    {
        foreach (var name in Tabs)
            if (TabBar!.Find(name) is { } tab)
                tab.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
