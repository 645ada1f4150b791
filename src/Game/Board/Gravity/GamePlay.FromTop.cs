using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Turns candies that enter from the top into the objects that the level has queued.</summary>
public partial class GamePlay
{
    /// <param name="Candy">Has just been sent to the cell.</param>
    /// <param name="teleportListIndex">The chain through which it comes, or -1.</param>
    public void FromTopCandySelection(SceneObject Candy, int RowId, int ColumnId, int teleportListIndex)
    {
    }
}
