using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns sweets that fall in from the top into the things that the level sends in there: creatures, boxes, specials.
/// <see cref="FromTopQueue"/> says what comes next. If a thing brings several pieces, those that still have to follow
/// come before all others.
/// </summary>
public sealed class FromTop : BoardPart
{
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
    internal void TurnIntoNextThing(SceneObject piece, Cell cell, TeleportChain? chain)
    {
        ResetShrunkScale(piece);
        if (Board.FromTopRules.All.Count == 0 && piecesToFollow.Count == 0)
            return;

        Board.NeededFromTop.QueueMissingFirst(cell.Column);
        if (!MakeFollowingPiece(piece, cell) && !Board.FromTopQueue.IsEmpty)
        {
            Board.NeededFromTop.PreferThingsOfColumn(cell.Column);
            var sweet = new NewSweet(piece, cell, chain);
            Board.FromTopQueue.OfferSweet(rule => TryEnter(rule, sweet));
        }

        // The thing may be higher than the sweet was, and must not stand out above the board either.
        var edge = piece.Get<EdgeClip>();
        if (edge != null)
            edge.Clip();
    }

    private static void ResetShrunkScale(SceneObject piece)
    {
        const float shrunk = 0.1f;
        if (MathF.Min(piece.LocalScale.X, piece.LocalScale.Y) < shrunk)
            piece.LocalScale = Vector3.One;
    }

    /// <returns>False if no piece is to follow, or none may enter here.</returns>
    private bool MakeFollowingPiece(SceneObject piece, Cell cell)
    {
        var next = piecesToFollow.FindIndex(rule => IsColumnAllowed(rule, cell.Column));
        if (next < 0)
            return false;
        var id = piecesToFollow[next].Id;
        piecesToFollow.RemoveAt(next);
        if (FromTopKind.Of(id) is { } kind)
            kind.Make(kind.ContextFor(Board, cell, piece, id));
        return true;
    }

    // ---- The next thing of the queue ----

    /// <summary>It is the turn of a queued rule: its thing comes, unless it waits for another move or cell.</summary>
    /// <returns>False if it waits. Then the queue tries the next one.</returns>
    private bool TryEnter(FromTopRule rule, NewSweet sweet)
    {
        if (!CanEnterThisMove(rule) || !IsColumnAllowed(rule, sweet.Cell.Column))
            return false;
        // Ids without a kind bring nothing. They only take their turn.
        if (FromTopKind.Of(rule.Id) is { } kind)
        {
            var at = kind.ContextFor(Board, sweet.Cell, sweet.Piece, rule.Id);
            var isTooLowForBag = CandyBags.IsId(rule.Id) && !Board.CandyBagEntries.IsHighest(sweet.Cell, sweet.Chain);
            if (!kind.Fits(at) || isTooLowForBag)
                return false;
            Enter(kind, at, rule);
        }

        ReduceCount(rule);
        return true;
    }

    private bool CanEnterThisMove(FromTopRule rule) =>
        rule.Left > 0 && !idsDoneInMove.Contains(rule.Id) && !Board.DropsByMatches.WaitsForMatches(rule.Id);

    /// <summary>
    /// Candy bags have columns of their own. For all others the rule names them, and <see cref="FromTopKind.Fits"/> can
    /// exclude more.
    /// </summary>
    private bool IsColumnAllowed(FromTopRule rule, int column) =>
        CandyBags.IsId(rule.Id) ? Board.CandyBagEntries.AnyIn(column) : rule.AllowsColumn(column);

    private void Enter(FromTopKind kind, SpawnContext at, FromTopRule rule)
    {
        // If the level has forgotten its count, nothing is made, but the turn is over all the same.
        var lacksCount = kind.RequiresCountInLevel && !Board.FromTopCountLists.Has(rule.Id);
        if (lacksCount)
            return;

        // A bag that has left the board comes back as it was, and alone.
        if (Board.ReturningCandyBags.Contains(rule.Id))
            Board.ReturningCandyBags.MakeReturned(at, rule.Id);
        else
            MakeFirstPiece(kind, at, rule);
    }

    /// <summary>Makes the thing, and notes how many more pieces come with it.</summary>
    private void MakeFirstPiece(FromTopKind kind, SpawnContext at, FromTopRule rule)
    {
        var pieces = Board.FromTopCountLists.TakePieceCount(kind, rule.Id);
        for (var following = 1; following < pieces; following++)
            piecesToFollow.Add(rule);
        kind.Make(at);
    }

    private void ReduceCount(FromTopRule rule)
    {
        rule.Left--;
        var allowsSeveral = FromTopKind.Of(rule.Id) is { MayRepeatInMove: true };
        if (!allowsSeveral || !Board.FromTopCountLists.AllowsSeveral(rule.Id))
            idsDoneInMove.AddOnce(rule.Id);
    }
}
