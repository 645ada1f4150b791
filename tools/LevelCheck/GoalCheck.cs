using Pelloria.Engine;
using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Compares what is still asked for with what stands on the board and what may still come: once that is too little,
/// nobody can win any more, however many moves are left.
/// </summary>
internal static class GoalCheck
{
    /// <param name="Asked">What is left to collect; 0 if nobody asks for it.</param>
    /// <param name="Enter">What brings one from the top.</param>
    private sealed record Goal(string Name, Func<Board, int> Asked, int[] Kinds, int[] Enter);

    private static readonly Goal[] Goals =
    [
        new("pineapples", board => board.Goals.CountLeft(OrderId.Pineapple), [PieceKind.Pineapple], [FromTopId.Pineapple]),
        new("dolls", board => board.Goals.IsOpen(Objective.Flowers) ? board.CookieDolls.DollsLeft : 0, [PieceKind.Flower, PieceKind.CookieDoll],
            [FromTopId.Flower, FromTopId.CookieDoll]),
        new("fruit", board => board.Goals.IsOpen(Objective.Ingredients) ? board.Ingredients.IngredientsLeft : 0, [PieceKind.Ingredient], [FromTopId.Ingredient]),
        new("jelly monsters", board => board.Goals.CountLeft(OrderId.JellyMonster), [PieceKind.JellyMonster], []),
        new("licorice", board => board.Goals.CountLeft(OrderId.Licorice), [PieceKind.Licorice],
            [FromTopId.Licorice, FromTopId.LicoriceByMatches, FromTopId.SeveralDoubleLicorices, FromTopId.DoubleLicorice, FromTopId.DoubleLicoriceByMatches]),
        new("mines", board => board.Goals.CountLeft(OrderId.Mine), [PieceKind.Mine], []),
        new("butterflies", board => board.Goals.CountLeft(OrderId.Butterfly), [PieceKind.Butterfly], []),
        new("wobble toys", board => board.Goals.CountLeft(OrderId.WobbleToy), [PieceKind.WobbleToy], []),
        new("ice bags", board => board.Goals.CountLeft(OrderId.IceBag), [PieceKind.IceBag], [.. Enumerable.Range(FromTopId.IceBags, 7)]),
        new("gifts", board => board.Goals.CountLeft(OrderId.Gift), [PieceKind.GiftBox], [.. Enumerable.Range(FromTopId.GiftBoxes, 7)]),
        new("stars", board => board.Goals.CountLeft(OrderId.Star), [PieceKind.Star], []),
        new("locks", board => board.Goals.CountLeft(OrderId.Lock), [PieceKind.Lock], []),
    ];

    /// <summary>What can't be collected any more, on a board that is still.</summary>
    public static string? Lost(Board board)
    {
        // What flies is off the board already, and not counted yet.
        if (board.PendingFlights.CountFlying() > 0)
            return null;
        foreach (var goal in Goals)
        {
            var (asked, there) = (goal.Asked(board), Things(board).Count(goal.Kinds.Contains));
            if (asked > there && !goal.Enter.Any(board.FromTopRules.HasLeft))
                return $"{asked} {goal.Name} are asked for, and {there} are there";
        }

        if (!board.Goals.IsOpen(Objective.Jelly))
            return null;
        var layers = Cells(board).Where(cell => cell.Tile.Get<HiddenObjectCell>() == null).Sum(JellyUnder);
        return board.Jelly.LayersLeft != layers
            ? $"{board.Jelly.LayersLeft} layers of jelly are asked for, and {layers} are there"
            : null;
    }

    /// <summary>Pineapples above a slicer, without those that the player is about to move.</summary>
    public static List<SceneObject> AboveSlicers(Board board, params Cell[] swapped) =>
        [.. Cells(board).Except(swapped).Where(board.Pineapples.IsAboveSlicer).Select(cell => cell.Piece!)];

    /// <param name="before">Those above a slicer before the move: only the player may take them away from it.</param>
    public static string? Astray(Board board, List<SceneObject> before)
    {
        var astray = Cells(board)
            .FirstOrDefault(cell =>
                cell.Piece != null
                && cell.Piece.IsKind(PieceKind.Pineapple)
                && before.Contains(cell.Piece)
                && !board.Pineapples.IsAboveSlicer(cell)
            );
        return astray is null ? null : $"the pineapple on {astray} has left the column of its slicer";
    }

    /// <summary>What the board should have done before it was the player's turn.</summary>
    public static string? Undone(Board board)
    {
        if (board.RocketBoxes.HasReadyBoxes)
            return "a rocket box is ready and not fired";
        var match = Cells(board).FirstOrDefault(cell => board.MatchFinder.FindMatches(cell).Count > 0);
        return match is null ? null : $"a match with {match} stays on the board";
    }

    private static IEnumerable<Cell> Cells(Board board) => board.Grid;

    private static IEnumerable<int> Things(Board board) =>
        Cells(board).Where(cell => cell.Piece != null).Select(cell => cell.Piece!.Kind());

    /// <summary>
    /// What creatures, mysteries and counters lay over jelly gives it back as it breaks, and remembers it until then.
    /// </summary>
    private static int JellyUnder(Cell cell)
    {
        var blast = cell.Tile.Find("megaBlastObject");
        var memory =
            blast != null ? blast
            : cell.Code == CellCode.TrayOrWeb && cell.Cover != null ? cell.Cover.Object
            : null;
        var former =
            memory != null && int.TryParse(memory.Tag, out var code) ? code : cell.Tile.GetNumber("FormerBlockType");
        return CellLook.Of(cell.Code).JellyCount + (former is { } below ? CellLook.Of(below).JellyCount : 0);
    }
}
