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

    /// <summary>The colours change with the moves: the end of the running stage, all ends, and the weights of each.</summary>
    public bool ProbabilityByMove;

    public int MoveInterval;
    public List<int> MoveIntervals = [];
    public List<List<int>> ColorToDisplayProbByMove = [];
    public List<int> BoardCandyProbability = [];
    public List<int> ColorsNoList = [1, 2, 3, 4, 5, 6, 7];

    /// <summary>Colours that the level needs whatever the weights.</summary>
    public List<int> GetOtherColors = [];

    public int _TotalColors = 7;

    protected override void OnCreate()
    {
        // One that a failed start has left behind must not keep the next level from being read.
        if (instance != null && instance != this) Destroy(instance!);
        instance = this;
    }
}
