using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Turns sweets that enter from the top into the things that the level has queued. First comes what follows in a
/// bunch, then the queue, in which the things that an open goal lacks on the board stand at the front.
/// </summary>
public sealed partial class FromTop : PartOfBoard
{
    internal const string AnyColumn = "-1";

    /// <summary>Any place will do: the goal asks for it, and none is on the board.</summary>
    internal bool IsIceBagForced, IsIngredientForced;

    /// <param name="piece">Has just been sent to the cell.</param>
    /// <param name="chain">The chain through which it comes, or -1.</param>
    internal void TurnIntoNext(SceneObject piece, int row, int column, int chain)
    {
        if (MathF.Min(piece.LocalScale.X, piece.LocalScale.Y) < 0.1f) piece.LocalScale = Vector3.One;
        if (topIds.Count == 0 && bunchPieces.Count == 0) return;
        var cell = Grid[row, column];
        QueueWhatGoalsLack(column);
        if (!MakeNextOfBunch(piece, cell) && rulesToFall.Count > 0)
        {
            PutWantedFirst(column);
            MakeNextOfQueue(piece, cell, chain);
        }

        // What it shows now must not stand out above the board either.
        if (piece.Get<EdgeClip>() is var edge && edge != null) edge.Clip();
    }

    private bool MakeNextOfBunch(SceneObject piece, Cell cell)
    {
        for (var i = 0; i < bunchPieces.Count; i++)
        {
            var id = FromTopKind.IdOfPiece(bunchPieces[i]);
            if (!MayEnter(id, bunchColumns[i], cell.Column)) continue;
            bunchPieces.RemoveAt(i);
            bunchColumns.RemoveAt(i);
            if (FromTopKind.Of(id) is { } kind) kind.Make(kind.At(Board, cell, piece, id));
            return true;
        }

        return false;
    }

    private void MakeNextOfQueue(SceneObject piece, Cell cell, int chain)
    {
        for (var place = 0; place < rulesToFall.Count; place++)
        {
            var rule = rulesToFall[place];
            if (rule < 0) continue;
            var id = topIds[rule];
            if (topCounts[rule] < 1 || idsDoneInMove.Contains(id))
            {
                // The entry that moves up into its place is passed over: its turn comes with the next sweet.
                if (topCounts[rule] == 0) rulesToFall.RemoveAt(place);
                continue;
            }

            if (!MayEnter(id, ColumnsOf(rule), cell.Column)) continue;
            var kind = FromTopKind.Of(id);
            if (kind is not null)
            {
                var at = kind.At(Board, cell, piece, id);
                if (!kind.Fits(at) || kind.ByMatches?.IsDue(Board) == false || (CandyBags.IsId(id) && cell != Board.CandyBags.HighestCell(cell, chain))) continue;
                // An entry that makes nothing is used up as well.
                if (!kind.NeedsCount || topCounterIds.Contains(id)) Make(kind, at, rule);
            }

            if (kind is not { ComesOften: true } || CountOfMove(id) < 2) idsDoneInMove.AddOnce(id);
            topCounts[rule]--;
            rulesToFall.RemoveAt(place);
            return;
        }
    }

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
            bunchPieces.Add(kind.PieceOf(id));
            bunchColumns.Add(ColumnsOf(rule));
        }

        kind.Make(at);
    }

    /// <summary>How many of an id may come in one move.</summary>
    private int CountOfMove(int id) =>
        topCounterIds.IndexOf(id) is >= 0 and var place && place < topCounters.Count ? FirstInterval(topCounters[place]) : 0;

    // ---- Where things may enter ----

    private string ColumnsOf(int rule) => rule < topColumns.Count ? topColumns[rule] : AnyColumn;

    private bool MayEnter(int id, string columns, int column) => CandyBags.IsId(id)
        ? Board.CandyBags.CandyBagEntryColumns.Contains(column)
        : columns.StartsWith(AnyColumn, StringComparison.Ordinal) || columns.Split('/').Any(one => one.ToIntOrDefault(-1) == column);

    // ---- What an open goal lacks ----

    private void QueueWhatGoalsLack(int column)
    {
        IsIngredientForced = Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0 && !Board.Gravity.ColumnsWithGaps.Contains(column);
        if (Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.IngredientsOnBoard.Count == 0) QueueFirst(topIds.IndexOf(FromTopId.Ingredient));
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id)) QueueFirst(refill(Board));

        IsIceBagForced = false;
        if (Board.Goals.Orders.Contains(OrderId.IceBag) && Board.IceBags.AreMissedIn(column))
            IsIceBagForced = MoveFirst(FirstRemaining(id => id is >= FromTopId.IceBags and < FromTopId.IceBags + 7));
        if (Board.PretzelJars.PretzelJarsOnBoard.Count == 0) MoveFirst(FirstRemaining(id => id == FromTopId.PretzelJar));
    }

    private void PutWantedFirst(int column)
    {
        var ingredient = topIds.IndexOf(FromTopId.Ingredient);
        if (Board.Ingredients.IngredientEntryColumns.Contains(column) && !IsIngredientForced && rulesToFall.Contains(ingredient)) MoveFirst(ingredient);
        foreach (var id in (int[])[FromTopId.Flower, FromTopId.CookieDoll])
            if (Board.Flowers.FlowerEntryColumns.Contains(column) && rulesToFall.Contains(topIds.IndexOf(id))) MoveFirst(topIds.IndexOf(id));
        if (rulesToFall.Contains(topIds.IndexOf(FromTopId.Pineapple))) MoveFirst(topIds.IndexOf(FromTopId.Pineapple));
    }

    internal int FirstRemaining(Func<int, bool> isWanted)
    {
        for (var rule = 0; rule < topIds.Count; rule++)
            if (isWanted(topIds[rule]) && topCounts[rule] >= 1) return rule;
        return -1;
    }

    private void QueueFirst(int rule)
    {
        if (rule >= 0 && !rulesToFall.Contains(rule)) rulesToFall.Insert(0, rule);
    }

    internal bool MoveFirst(int rule)
    {
        if (rule < 0) return false;
        rulesToFall.Remove(rule);
        rulesToFall.Insert(0, rule);
        return true;
    }

    /// <summary>Also notes whether candy bags may come.</summary>
    internal void ReadAll(LevelDocument document)
    {
        Read(document);
        if (document.ElementOrNull("FromTop")?.Has("Counter") == true && Ids.Any(CandyBags.IsId)) Board.CandyBags.ExpectBags();
    }

    /// <summary>Columns where something enters; without any in the document, all of them.</summary>
    internal List<int> EntryColumns(LevelDocument document, string name) => document.HasValue(name) ? document.Ints(name) : [.. Enumerable.Range(0, Grid.ColumnCount)];

    internal List<Cell> ExitCells(LevelDocument document, string name)
    {
        if (!document.HasValue(name)) return [];
        var columns = document.Ints(name);
        if (columns.Exists(column => column < 0 || column >= Grid.ColumnCount)) throw new LevelException(name, "names a column outside the board");
        return [.. columns.Select(column => Grid.EndCell(column, false)).OfType<Cell>()];
    }
}
