using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads a level document and builds its board. It works once and is removed when the level stands.</summary>
public partial class LevelReader : Component
{
    public static LevelReader? Instance;

    /// <summary>The first colour of each cell, row by row.</summary>
    public int[] FirstColours = [];

    /// <summary>Cells whose colour the document fixes, by index; one list for each colour.</summary>
    public List<int> Colour1Cells = [], Colour2Cells = [], Colour3Cells = [], Colour4Cells = [], Colour5Cells = [], Colour6Cells = [], Colour7Cells = [];

    /// <summary>Groups of cells that share a colour.</summary>
    public List<int> SameColour1Cells = [], SameColour2Cells = [], SameColour3Cells = [];

    public int SpareIndex = -1;
    public bool MayTryAgain = true;

    protected override void OnCreate()
    {
        // One that a failed start has left behind must not keep the next level from being read.
        if (Instance != null && Instance != this) Destroy(Instance!);
        Instance = this;
    }
}
