using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Finds mistakes of the game after which nobody could win a level any more: its goals ask for more than is on the
/// board, and than may still come.
/// </summary>
internal static class GoalCheck
{
    /// <summary>Names of parts below a tile: CounterStones.cs and CoverPlacer.cs of the game put them there.</summary>
    private const string CounterStone = "megaBlastObject",
        TextWithCode = "FormerBlockType";

    /// <param name="Name">For the text of a fault.</param>
    /// <param name="CountLeft">How many are still to be collected; 0 if the level doesn't ask for them.</param>
    /// <param name="Kinds">The pieces that count, see <see cref="PieceKind"/>.</param>
    /// <param name="FromTop">The ids by which more of them may enter, see <see cref="FromTopId"/>.</param>
    private sealed record Goal(string Name, Func<Board, int> CountLeft, int[] Kinds, int[] FromTop);

    private static readonly Goal[] Goals =
    [
        Ordered("pineapples", OrderId.Pineapple, PieceKind.Pineapple, FromTopId.Pineapple),
        new(
            "dolls",
            board => board.Goals.IsOpen(Objective.Flowers) ? board.CookieDolls.DollsLeft : 0,
            [PieceKind.Flower, PieceKind.CookieDoll],
            [FromTopId.Flower, FromTopId.CookieDoll]
        ),
        new(
            "fruit",
            board => board.Goals.IsOpen(Objective.Ingredients) ? board.Ingredients.IngredientsLeft : 0,
            [PieceKind.Ingredient],
            [FromTopId.Ingredient]
        ),
        Ordered("jelly monsters", OrderId.JellyMonster, PieceKind.JellyMonster),
        Ordered(
            "licorice",
            OrderId.Licorice,
            PieceKind.Licorice,
            FromTopId.Licorice,
            FromTopId.LicoriceByMatches,
            FromTopId.SeveralDoubleLicorices,
            FromTopId.DoubleLicorice,
            FromTopId.DoubleLicoriceByMatches
        ),
        Ordered("mines", OrderId.Mine, PieceKind.Mine),
        Ordered("butterflies", OrderId.Butterfly, PieceKind.Butterfly),
        Ordered("wobble toys", OrderId.WobbleToy, PieceKind.WobbleToy),
        Ordered("ice bags", OrderId.IceBag, PieceKind.IceBag, InAllColours(FromTopId.IceBags)),
        Ordered("gifts", OrderId.Gift, PieceKind.GiftBox, InAllColours(FromTopId.GiftBoxes)),
        Ordered("stars", OrderId.Star, PieceKind.Star),
        Ordered("locks", OrderId.Lock, PieceKind.Lock),
    ];

    private static Goal Ordered(string name, int order, int kind, params int[] fromTop) =>
        new(name, board => board.Goals.CountLeft(order), [kind], fromTop);

    /// <param name="firstId">That of colour 1.</param>
    private static int[] InAllColours(int firstId) => [.. FromTopKind.Of(firstId)!.Ids];

    /// <summary>To be called when the board is still.</summary>
    /// <returns>The fault in words; null if all goals can be reached.</returns>
    public static string? FindUnreachableGoal(Board board)
    {
        // What flies to a goal has left the board, and is not counted yet.
        if (board.PendingFlights.CountFlying() > 0)
            return null;
        foreach (var goal in Goals)
        {
            var left = goal.CountLeft(board);
            var onBoard = board.Grid.Count(cell => cell.Piece != null && goal.Kinds.Contains(cell.Piece.Kind()));
            if (left > onBoard && !goal.FromTop.Any(board.FromTopRules.HasLeft))
                return $"{left} {goal.Name} are asked for, and {onBoard} are there";
        }

        return FindWrongJellyCount(board);
    }

    private static string? FindWrongJellyCount(Board board)
    {
        if (!board.Goals.IsOpen(Objective.Jelly))
            return null;
        // Cells under the paper of hidden objects have the code of jelly, and no goal counts them.
        var onBoard = board.Grid.Where(cell => cell.Tile.Get<HiddenObjectCell>() == null).Sum(CountJelly);
        return board.Jelly.LayersLeft == onBoard
            ? null
            : $"{board.Jelly.LayersLeft} layers of jelly are asked for, and {onBoard} are there";
    }

    /// <summary>
    /// The layers of jelly on a cell, also those below a cover that was laid over it during the play.
    /// </summary>
    private static int CountJelly(Cell cell) =>
        CellLook.Of(cell.Code).JellyCount + (FindCodeBelow(cell) is { } code ? CellLook.Of(code).JellyCount : 0);

    /// <summary>
    /// The code that a cell gets back when the cover breaks that a creature, a mystery or a counter has laid there;
    /// null without one.
    /// </summary>
    private static int? FindCodeBelow(Cell cell)
    {
        var stone = cell.Tile.Find(CounterStone);
        var web = cell.Code == CellCode.TrayOrWeb && cell.Cover != null ? cell.Cover.Object : null;
        // These two have the code in their tags. Other covers leave it in a text, if they don't replace it for good.
        var coverWithTag = stone != null ? stone : web;
        return coverWithTag != null && int.TryParse(coverWithTag.Tag, out var code)
            ? code
            : cell.Tile.GetNumber(TextWithCode);
    }
}
