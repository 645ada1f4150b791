using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Questions about the grid. All scans go in board order: rows from the top, cells from the left. Nothing here changes
/// the board.
/// </summary>
public partial class GamePlay
{
    /// <summary>Texts of the level document by key.</summary>
    public Dictionary<string, string> CandyData = [];

    /// <summary>
    /// The neighbours that count, sides before corners: those where a creature can go, or those whose candies carry a
    /// count.
    /// </summary>
    public List<BlockManager> getAdjecentBlockList(BlockManager b, bool requiredBlocksOnly)
    {
        List<BlockManager> found = [];
        ReadOnlySpan<BlockManager?> neighbours =
        [
            b._UpAdjacentBlock, b._RightAdjacentBlock, b._DownAdjacentBlock, b._LeftAdjacentBlock,
            b._LeftUpperAdjacentBlock, b._RightUpperAdjacentBlock, b._LeftDownAdjacentBlock, b._RightDownAdjacentBlock,
        ];
        foreach (var cell in neighbours)
        {
            if (cell is null) continue;
            var counts = requiredBlocksOnly
                ? cell._BlockType >= CellCode.FirstCell && (cell._Candy == null || !Boss.smallYetiContainer.Contains(cell._Candy))
                : cell._Candy != null && Trait.Counted.Has(cell._Candy.Kind());
            if (counts) found.Add(cell);
        }

        return found;
    }

    /// <summary>The middle cell of a line, across the last swipe.</summary>
    public BlockManager getCenterBlock(List<BlockManager> bList)
    {
        Func<BlockManager, int>? place = TouchSwipeDirection switch
        {
            VerticalSwipe => cell => cell._ColumnID,
            HorizontalSwipe => cell => cell._RowID,
            _ => null,
        };
        if (place is null) return bList[0];
        var middle = bList.Sum(place) / bList.Count;
        return bList.Find(cell => place(cell) == middle) ?? bList[0];
    }

    public string GetCandyData(string key) => CandyData.GetValueOrDefault(key, "-1");

    public void ShuffleGenericList<T>(List<T> list) => Chance.Shuffle(list);

    public static bool HoldsKind(BlockManager cell, int kind) => cell._Candy != null && cell._Candy.IsKind(kind);

    internal static bool HoldsPlainCandy(BlockManager cell) => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy);

    internal static int KindOn(BlockManager cell) => cell._Candy == null ? ObjectKind.None : cell._Candy.Kind();

    internal static bool Holds(List<List<BlockManager>> groups, BlockManager cell)
    {
        foreach (var group in groups)
            if (group.Contains(cell)) return true;
        return false;
    }

    internal Vector3 BoardCentre
    {
        get
        {
            var (first, last) = (Grid[0, 0]._Block.Position, Grid.Last._Block.Position);
            return ((first + last) / 2) with { Z = 0 };
        }
    }

    /// <summary>
    /// Where effects belong that play over the whole board. In an upright window that is its middle. In a wide one it is the board's middle,
    /// which lies to the right of the window's because of the panels.
    /// </summary>
    internal static Vector3 PlayCentre => OrientationDetector.IsLandscape && GamePlayUI.BuiltBoard != null ? instance!.BoardCentre : Vector3.Zero;

    internal static bool IsUpright => OrientationDetector.instance.currentOrientation == OrientationDetector.Portrait;

    internal static bool HasChild(SceneObject? candy, string name) => candy != null && candy.Find(name) != null;
}
