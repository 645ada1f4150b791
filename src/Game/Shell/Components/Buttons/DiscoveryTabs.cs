using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes the tabs below its object equally wide, whatever stands on them. Made for a page of another edition, on which
/// players discover the makers' other games.
/// </summary>
public sealed class DiscoveryTabs : Component
{
    private const float TabWidth = 370;

    protected override void OnEnable()
    {
        foreach (var tab in Object.Children)
            tab.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
