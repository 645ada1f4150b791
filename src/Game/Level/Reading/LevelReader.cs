using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads the document of a level and builds the board from it. Each of its files reads one subject;
/// <see cref="ReadLevel"/> calls them in order. The reader works once, and is removed when the board stands.
/// </summary>
public partial class LevelReader : Component
{
    public static LevelReader? Instance { get; private set; }

    protected override void OnCreate()
    {
        // The start of a level before may have failed and left its reader behind.
        if (Instance != null && Instance != this)
            Destroy(Instance!);
        Instance = this;
    }
}
