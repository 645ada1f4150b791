using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads a level document and builds its board. It works once and is removed when the level stands.</summary>
public partial class LevelReader : Component
{
    public static LevelReader? Instance { get; private set; }

    /// <summary>The first colour of each cell, row by row.</summary>
    internal int[] FirstColours { get; private set; } = [];

    /// <summary>Cells whose colour the document fixes, by index; one list for each colour.</summary>
    private readonly List<int> colour1Cells = [], colour2Cells = [], colour3Cells = [], colour4Cells = [], colour5Cells = [], colour6Cells = [], colour7Cells = [];

    /// <summary>Groups of cells that share a colour.</summary>
    private readonly List<int> sameColour1Cells = [], sameColour2Cells = [], sameColour3Cells = [];

    /// <summary>The spare sweet that has lent its colour last.</summary>
    private int spareIndex = -1;

    protected override void OnCreate()
    {
        // One that a failed start has left behind must not keep the next level from being read.
        if (Instance != null && Instance != this) Destroy(Instance!);
        Instance = this;
    }
}
