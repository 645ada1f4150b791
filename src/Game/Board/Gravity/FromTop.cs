using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Levels can let things enter from the top of the board: creatures, boxes, specials. Each comes as a plain sweet that
/// falls in, and is turned into the thing here. First come further pieces of a thing that brings several, then the
/// queue. In it, the things that an open goal needs and the board lacks stand at the front.
/// </summary>
public sealed partial class FromTop : PartOfBoard
{
    /// <summary>How levels write that a thing may enter in any column.</summary>
    internal const string AnyColumn = "-1";

    /// <summary>A goal asks for ice bags and none is on the board: the next one may enter in any column.</summary>
    internal bool IsIceBagForced { get; private set; }

    /// <summary>The same for ingredients.</summary>
    internal bool IsIngredientForced { get; private set; }

    /// <summary>
    /// Turns a sweet that has just been sent to a cell into the next thing that may enter there, if there is one.
    /// </summary>
    /// <param name="chain">The chain of teleports through which the sweet comes, or -1.</param>
    internal void TurnIntoNext(SceneObject piece, Cell cell, int chain)
    {
        var isShrunk = MathF.Min(piece.LocalScale.X, piece.LocalScale.Y) < 0.1f;
        if (isShrunk)
            piece.LocalScale = Vector3.One;
        if (topIds.Count == 0 && bunchIds.Count == 0)
            return;
        QueueWhatGoalsLack(cell.Column);
        if (!MakeNextOfBunch(piece, cell) && rulesToFall.Count > 0)
        {
            PutWantedFirst(cell.Column);
            MakeNextOfQueue(piece, cell, chain);
        }

        // The thing may be higher than the sweet was, and must not stand out above the board either.
        var edge = piece.Get<EdgeClip>();
        if (edge != null)
            edge.Clip();
    }

    /// <summary>Makes the next further piece of a thing that brings several.</summary>
    /// <returns>False if none may enter here.</returns>
    private bool MakeNextOfBunch(SceneObject piece, Cell cell)
    {
        for (var i = 0; i < bunchIds.Count; i++)
        {
            var id = bunchIds[i];
            if (!MayEnter(id, bunchColumns[i], cell.Column))
                continue;
            bunchIds.RemoveAt(i);
            bunchColumns.RemoveAt(i);
            if (FromTopKind.Of(id) is { } kind)
                kind.Make(kind.At(Board, cell, piece, id));
            return true;
        }

        return false;
    }

    /// <summary>Makes the first thing of the queue that may enter here, and takes it off the queue.</summary>
    private void MakeNextOfQueue(SceneObject piece, Cell cell, int chain)
    {
        for (var place = 0; place < rulesToFall.Count; place++)
        {
            var rule = rulesToFall[place];
            if (rule < 0)
                continue;
            var id = topIds[rule];
            if (topCounts[rule] < 1 || idsDoneInMove.Contains(id))
            {
                // The entry that moves up into this place is passed over: its turn comes with the next sweet.
                if (topCounts[rule] == 0)
                    rulesToFall.RemoveAt(place);
                continue;
            }

            if (!MayEnter(id, ColumnsOf(rule), cell.Column))
                continue;
            var kind = FromTopKind.Of(id);
            if (kind is not null)
            {
                var at = kind.At(Board, cell, piece, id);
                var isTooEarly = kind.ByMatches?.IsDue(Board) == false;
                if (!kind.Fits(at) || isTooEarly)
                    continue;
                if (CandyBags.IsId(id) && cell != Board.CandyBags.HighestCell(cell, chain))
                    continue;
                // An entry that makes nothing is used up as well.
                if (!kind.NeedsCount || topCounterIds.Contains(id))
                    Make(kind, at, rule);
            }

            var mayComeAgainInMove = kind is { ComesOften: true } && MostInOneMove(id) > 1;
            if (!mayComeAgainInMove)
                idsDoneInMove.AddOnce(id);
            topCounts[rule]--;
            rulesToFall.RemoveAt(place);
            return;
        }
    }

    /// <summary>Makes the thing, and notes how many more pieces come with it.</summary>
    private void Make(FromTopKind kind, SpawnContext at, int rule)
    {
        var id = topIds[rule];
        if (Board.CandyBags.ComeBack(id))
        {
            Board.CandyBags.MakeAgain(at, id);
            return;
        }

        var more = kind.PieceCounts switch
        {
            FromTopKind.CountList.First => NextCountFromTop(topCounterIds, topCounters, id),
            FromTopKind.CountList.Second => NextCountFromTop(secondTopCounterIds, secondTopCounters, id),
            _ => null,
        };
        for (var i = 1; i < more; i++)
        {
            bunchIds.Add(id);
            bunchColumns.Add(ColumnsOf(rule));
        }

        kind.Make(at);
    }

    /// <summary>How many of an id may come in one move.</summary>
    private int MostInOneMove(int id) =>
        topCounterIds.IndexOf(id) is >= 0 and var place && place < topCounters.Count
            ? FirstInterval(topCounters[place])
            : 0;

    // ---- Where things may enter ----

    private string ColumnsOf(int rule) => rule < topColumns.Count ? topColumns[rule] : AnyColumn;

    private bool MayEnter(int id, string columns, int column) =>
        CandyBags.IsId(id)
            ? Board.CandyBags.CandyBagEntryColumns.Contains(column)
            : columns.StartsWith(AnyColumn, StringComparison.Ordinal)
                || columns.Split('/').Any(one => one.ToIntOrDefault(-1) == column);

    // ---- What an open goal lacks ----

    private void QueueWhatGoalsLack(int column)
    {
        var lacksIngredients =
            Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0;
        IsIngredientForced = lacksIngredients && !Board.Gravity.HadGaps(column);
        if (lacksIngredients)
            QueueFirst(RuleOf(FromTopId.Ingredient));
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id))
                QueueFirst(refill(Board));

        IsIceBagForced = false;
        if (Board.Goals.Orders.Contains(OrderId.IceBag) && Board.IceBags.AreMissedIn(column))
            IsIceBagForced = MoveFirst(FirstRemaining(id => id is >= FromTopId.IceBags and <= FromTopId.LastIceBag));
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0)
            MoveFirst(FirstRemaining(id => id == FromTopId.PretzelJar));
    }

    private void PutWantedFirst(int column)
    {
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !IsIngredientForced)
            MoveFirstIfQueued(FromTopId.Ingredient);
        if (Board.Flowers.FlowerEntryColumns.Contains(column))
        {
            MoveFirstIfQueued(FromTopId.Flower);
            MoveFirstIfQueued(FromTopId.CookieDoll);
        }

        MoveFirstIfQueued(FromTopId.Pineapple);
    }

    private void MoveFirstIfQueued(int id)
    {
        var rule = RuleOf(id);
        if (IsQueued(rule))
            MoveFirst(rule);
    }

    /// <summary>The first rule with such an id that still has things to send; -1 if there is none.</summary>
    internal int FirstRemaining(Func<int, bool> isWanted)
    {
        for (var rule = 0; rule < topIds.Count; rule++)
            if (isWanted(topIds[rule]) && topCounts[rule] >= 1)
                return rule;
        return -1;
    }

    /// <summary>Puts a rule at the front unless it is queued already. -1 is none.</summary>
    private void QueueFirst(int rule)
    {
        if (rule >= 0 && !IsQueued(rule))
            rulesToFall.Insert(0, rule);
    }

    /// <summary>Puts a rule at the front, wherever it is in the queue. -1 is none.</summary>
    /// <returns>Whether there is a rule.</returns>
    internal bool MoveFirst(int rule)
    {
        if (rule < 0)
            return false;
        rulesToFall.Remove(rule);
        rulesToFall.Insert(0, rule);
        return true;
    }
}
