using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns the first candies into what the candy rows name, cell by cell in reading order: the n-th object of a kind takes
/// the n-th entry of that kind's lists.
/// </summary>
public partial class LevelReader
{
    private const string Highlight = "CandyHightLight";

    private void PlaceCandyRows()
    {
        for (var row = 0; row < candyRows.Count; row++)
        {
            var ids = LevelDocument.Ints("CandyTag", candyRows[row].Value);
            for (var column = 0; column < ids.Count; column++)
            {
                var cell = Cell("CandyTag", row, column);
                if (Form.Of(ids[column]) is not { Make: { } make } form) WarnOfUnknown(ids[column], row, column);
                else if (cell._Candy != null) make(new SpawnContext(Board, cell._Candy!, form.ColourOf(ids[column])) { Cell = cell });
                if (ids[column] == LevelId.Mine && cell._Candy != null) Board.Mines.mineList.Add(cell);
                if (CellCode.IsWired(cell._BlockType)) AddHighlight(cell);
                Board.CandyBags.hasCandyBags |= IsOf(LevelId.CandyBags, ids[column]);
                Board.JellyMonsters.hasJellyMonsters |= IsOf(LevelId.JellyMonsters, ids[column]);
            }
        }
    }

    /// <summary>Some ids only say something about the colours of the level.</summary>
    private static void WarnOfUnknown(int id, int row, int column)
    {
        if (id == 0 || Form.Of(id) is not null) return;
        Log.Warn($"{Screen.levelName}: {id} in row {row}, column {column} means nothing; a plain sweet stands there");
    }

    private static bool IsOf(int family, int id) => id >= family && id < family + ColourBag.ColourCount;

    /// <summary>The wires flash together with the sweet behind them.</summary>
    private static void AddHighlight(BlockManager cell)
    {
        if (cell._Candy == null) return;
        var animation = cell._Candy!.Get<FrameAnimation>();
        if (animation == null || !animation.Has(Highlight)) return;
        cell._BlockOuterSprite!.Object.GetOrAdd<FrameAnimation>().AddClip(animation.GetClip(Highlight)!);
    }
}
