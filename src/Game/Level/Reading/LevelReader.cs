using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads a level document and builds its board. It works once and is removed when the level stands.</summary>
public partial class LevelReader : Component
{
    public static LevelReader? instance;

    /// <summary>The first colour of each cell, row by row.</summary>
    public int[] RandomCandySeed = [];

    /// <summary>Cells whose colour the document fixes, by index; one list for each colour.</summary>
    public List<int> candy1 = [], candy2 = [], candy3 = [], candy4 = [], candy5 = [], candy6 = [], candy7 = [];

    /// <summary>Groups of cells that share a colour.</summary>
    public List<int> sameCandy1 = [], sameCandy2 = [], sameCandy3 = [];

    public int index = -1;
    public bool continueLoop = true;

    protected override void OnCreate()
    {
        // One that a failed start has left behind must not keep the next level from being read.
        if (instance != null && instance != this) Destroy(instance!);
        instance = this;
    }
}
