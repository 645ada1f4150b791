using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns sweets that fall in from the top into the things that the level sends in there: creatures, boxes, specials.
/// A thing may bring several pieces: those that are still to follow come first. Then comes the next thing of
/// <see cref="FromTopQueue"/> that may enter here.
/// </summary>
public sealed class FromTop : PartOfBoard
{
    /// <summary>A sweet that is smaller than this gets its full size back.</summary>
    private const float ShrunkScale = 0.1f;

    /// <summary>A sweet that has just been sent to a cell, and may become something else.</summary>
    /// <param name="Chain">The teleports through which it comes; null for none.</param>
    private readonly record struct NewSweet(SceneObject Piece, Cell Cell, TeleportChain? Chain);

    /// <summary>For each piece that still has to follow the first one of its thing: the rule of that thing.</summary>
    [PerMove]
    private List<FromTopRule> piecesToFollow = [];

    /// <summary>Ids that have brought all they may bring in this move.</summary>
    [PerMove]
    private List<int> idsDoneInMove = [];

    /// <summary>
    /// Turns a sweet that has just been sent to a cell into the next thing that may enter there, if there is one.
    /// </summary>
    /// <param name="chain">The teleports through which the sweet comes; null for none.</param>
    internal void TurnIntoNext(SceneObject piece, Cell cell, TeleportChain? chain)
    {
        var isShrunk = MathF.Min(piece.LocalScale.X, piece.LocalScale.Y) < ShrunkScale;
        if (isShrunk)
            piece.LocalScale = Vector3.One;
        if (Board.FromTopRules.All.Count == 0 && piecesToFollow.Count == 0)
            return;

        Board.NeededFromTop.PutFirst(cell.Column);
        if (!MakeFollowingPiece(piece, cell) && !Board.FromTopQueue.IsEmpty)
        {
            Board.NeededFromTop.PutThingsOfColumnFirst(cell.Column);
            var sweet = new NewSweet(piece, cell, chain);
            Board.FromTopQueue.TakeFirst(rule => LetIn(rule, sweet));
        }

        // The thing may be higher than the sweet was, and must not stand out above the board either.
        var edge = piece.Get<EdgeClip>();
        if (edge != null)
            edge.Clip();
    }

    /// <returns>False if no piece is to follow, or none may enter here.</returns>
    private bool MakeFollowingPiece(SceneObject piece, Cell cell)
    {
        var next = piecesToFollow.FindIndex(rule => MayEnter(rule, cell.Column));
        if (next < 0)
            return false;
        var id = piecesToFollow[next].Id;
        piecesToFollow.RemoveAt(next);
        if (FromTopKind.Of(id) is { } kind)
            kind.Make(kind.ContextFor(Board, cell, piece, id));
        return true;
    }

    /// <summary>Makes the thing of a queued rule and uses it up, if its rule lets it enter here now.</summary>
    /// <returns>False if it has to wait.</returns>
    private bool LetIn(FromTopRule rule, NewSweet sweet)
    {
        var mayComeNow = rule.Left > 0 && !idsDoneInMove.Contains(rule.Id) && MayEnter(rule, sweet.Cell.Column);
        if (!mayComeNow)
            return false;
        if (FromTopKind.Of(rule.Id) is { } kind && !MakeIfItFits(kind, rule, sweet))
            return false;
        UseUpOne(rule);
        return true;
    }

    /// <returns>False if the thing has to wait for another cell or for more matches.</returns>
    private bool MakeIfItFits(FromTopKind kind, FromTopRule rule, NewSweet sweet)
    {
        var at = kind.ContextFor(Board, sweet.Cell, sweet.Piece, rule.Id);
        if (Board.DropsByMatches.WaitsForMatches(rule.Id) || !kind.Fits(at))
            return false;
        // Candy bags enter only into the highest cell.
        if (CandyBags.IsId(rule.Id) && sweet.Cell != Board.CandyBags.HighestCell(sweet.Cell, sweet.Chain))
            return false;

        // A thing that lacks its count is not made, but it is used up as well.
        if (!kind.RequiresCountInLevel || Board.FromTopCountLists.Has(rule.Id))
            Make(kind, at, rule);
        return true;
    }

    private void UseUpOne(FromTopRule rule)
    {
        rule.Left--;
        var allowsSeveral = FromTopKind.Of(rule.Id) is { AllowsSeveralInMove: true };
        if (!allowsSeveral || !Board.FromTopCountLists.LetSeveralCome(rule.Id))
            idsDoneInMove.AddOnce(rule.Id);
    }

    private bool MayEnter(FromTopRule rule, int column) =>
        CandyBags.IsId(rule.Id) ? Board.CandyBags.CandyBagEntryColumns.Contains(column) : rule.AllowsColumn(column);

    /// <summary>Makes the thing, and notes how many more pieces come with it.</summary>
    private void Make(FromTopKind kind, SpawnContext at, FromTopRule rule)
    {
        if (Board.ReturningCandyBags.Contains(rule.Id))
        {
            Board.ReturningCandyBags.MakeAgain(at, rule.Id);
            return;
        }

        var pieces = kind.PieceCounts switch
        {
            FromTopKind.CountList.First => Board.FromTopCountLists.Take(rule.Id),
            FromTopKind.CountList.Second => Board.FromTopCountLists.TakeSecond(rule.Id),
            _ => null,
        };
        for (var i = 1; i < pieces; i++)
            piecesToFollow.Add(rule);
        kind.Make(at);
    }
}
