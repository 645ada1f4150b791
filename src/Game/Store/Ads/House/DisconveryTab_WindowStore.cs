using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tabs of a page that only a store edition has: there they are all equally wide.</summary>
public sealed class DisconveryTab_WindowStore : Component
{
    private const float TabWidth = 370;

    /// <summary>Holds the tabs.</summary>
    public SceneObject? imgheaerbg;

    public void changeLayoutGroupForWSA()
    {
        foreach (var tab in new[] { "NewMatch-Content", "ALLPuzzle-Content", "DailyPuzzle-Content" })
            if (imgheaerbg!.Find(tab) is var part && part != null) part.GetOrAdd<LayoutItem>().PreferredWidth = TabWidth;
    }
}
