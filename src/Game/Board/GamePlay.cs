using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The board of a running level: its cells, everything on them and the rules of the level. One lives for each level,
/// on the object that also carries the level controller. Its state is declared in the files under State; what it does
/// stands in one file a concern, in the room of that concern.
/// </summary>
public partial class GamePlay : Component
{
    /// <summary>The board of the running level. Outlives it; a removed board compares as absent.</summary>
    public static GamePlay? instance;

    /// <summary>The goodies picture of this level's ghosts; the level reader moves on to the next one.</summary>
    public static int goodiesId;

    protected override void OnCreate()
    {
        if (instance != null && instance != this)
        {
            // Only the duplicate goes: the object carries the whole level.
            Log.Warn("A second board was added while one is alive");
            Destroy(this);
            return;
        }

        instance = this;
    }
}
