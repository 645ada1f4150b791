using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Turns sweets that enter from the top into the things that the level has queued. First comes what follows in a
/// bunch, then the queue, in which the things that an open goal lacks on the board stand at the front.
/// </summary>
public sealed partial class FromTop : PartOfBoard
{
    internal const string AnyColumn = "-1";

    /// <summary>Any place will do: the goal asks for it, and none is on the board.</summary>
    internal bool isIceBagForced, isIngredientForced;

    /// <param name="Candy">Has just been sent to the cell.</param>
    /// <param name="teleportListIndex">The chain through which it comes, or -1.</param>
    internal void FromTopCandySelection(SceneObject Candy, int RowId, int ColumnId, int teleportListIndex)
    {
        if (MathF.Min(Candy.LocalScale.X, Candy.LocalScale.Y) < 0.1f) Candy.LocalScale = Vector3.One;
        if (topNo.Count == 0 && generateBunchCandyNo.Count == 0) return;
        var cell = Grid[RowId, ColumnId];
        QueueWhatGoalsLack(ColumnId);
        if (!MakeNextOfBunch(Candy, cell) && fromTopIdToFall.Count > 0)
        {
            PutWantedFirst(ColumnId);
            MakeNextOfQueue(Candy, cell, teleportListIndex);
        }

        // What it shows now must not stand out above the board either.
        if (Candy.Get<TopEdge>() is var edge && edge != null) edge.Clip();
    }

    private bool MakeNextOfBunch(SceneObject candy, BlockManager cell)
    {
        for (var i = 0; i < generateBunchCandyNo.Count; i++)
        {
            var id = FromTopKind.IdOfPiece(generateBunchCandyNo[i]);
            if (!MayEnter(id, generateBunchColId[i], cell._ColumnID)) continue;
            generateBunchCandyNo.RemoveAt(i);
            generateBunchColId.RemoveAt(i);
            if (FromTopKind.Of(id) is { } kind) kind.Make(kind.At(Board, cell, candy, id));
            return true;
        }

        return false;
    }

    private void MakeNextOfQueue(SceneObject candy, BlockManager cell, int chain)
    {
        for (var place = 0; place < fromTopIdToFall.Count; place++)
        {
            var rule = fromTopIdToFall[place];
            if (rule < 0) continue;
            var id = topNo[rule];
            if (topCounts[rule] < 1 || doneFromTopForMove.Contains(id))
            {
                // The entry that moves up into its place is passed over: its turn comes with the next sweet.
                if (topCounts[rule] == 0) fromTopIdToFall.RemoveAt(place);
                continue;
            }

            if (!MayEnter(id, ColumnsOf(rule), cell._ColumnID)) continue;
            var kind = FromTopKind.Of(id);
            if (kind is not null)
            {
                var at = kind.At(Board, cell, candy, id);
                if (!kind.Fits(at) || kind.ByMatches?.IsDue(Board) == false || (CandyBags.IsId(id) && cell != Board.CandyBags.HighestCell(cell, chain))) continue;
                // An entry that makes nothing is used up as well.
                if (!kind.NeedsCount || topCounterId.Contains(id)) Make(kind, at, rule);
            }

            if (kind is not { ComesOften: true } || CountOfMove(id) < 2) doneFromTopForMove.AddOnce(id);
            topCounts[rule]--;
            fromTopIdToFall.RemoveAt(place);
            return;
        }
    }

    private void Make(FromTopKind kind, SpawnContext at, int rule)
    {
        var id = topNo[rule];
        if (Board.CandyBags.ComeBack(id))
        {
            Board.CandyBags.MakeAgain(at, id);
            return;
        }

        var more = kind.Pieces switch
        {
            FromTopKind.Counter.First => NextCountFromTop(topCounterId, topCounter, id),
            FromTopKind.Counter.Second => NextCountFromTop(topCounterId2, topCounter2, id),
            _ => null,
        };
        for (var i = 1; i < more; i++)
        {
            generateBunchCandyNo.Add(kind.PieceOf(id));
            generateBunchColId.Add(ColumnsOf(rule));
        }

        kind.Make(at);
    }

    /// <summary>How many of an id may come in one move.</summary>
    private int CountOfMove(int id) =>
        topCounterId.IndexOf(id) is >= 0 and var place && place < topCounter.Count ? FirstInterval(topCounter[place]) : 0;

    // ---- Where things may enter ----

    private string ColumnsOf(int rule) => rule < topColumnId.Count ? topColumnId[rule] : AnyColumn;

    private bool MayEnter(int id, string columns, int column) => CandyBags.IsId(id)
        ? Board.CandyBags.CandybagEntryColumns.Contains(column)
        : columns.StartsWith(AnyColumn, StringComparison.Ordinal) || columns.Split('/').Any(one => one.TryParseInt(-1) == column);

    // ---- What an open goal lacks ----

    private void QueueWhatGoalsLack(int column)
    {
        isIngredientForced = Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.ingList.Count == 0 && !Board.Gravity.columnWithUpdate.Contains(column);
        if (Board.Goals.IsOpen(Objective.Ingredients) && Board.Ingredients.ingList.Count == 0) QueueFirst(topNo.IndexOf(FromTopId.Ingredient));
        foreach (var order in Order.All)
            if (order.Refill is { } refill && Board.Goals.IsOrdered(order.Id)) QueueFirst(refill(Board));

        isIceBagForced = false;
        if (Board.Goals.Orders.Contains(OrderId.ColourDiamond) && Board.IceBags.colorDiamondContainer.Count == 0
            && Board.IceBags.IceBagExitColumns.Contains(column) && Board.IceBags.IceBagEntryColumns.Contains(column))
            isIceBagForced = MoveFirst(FirstRemaining(id => id is >= FromTopId.ColourDiamonds and < FromTopId.ColourDiamonds + 7));
        if (Board.PretzelJars.jarContainer.Count == 0) MoveFirst(FirstRemaining(id => id == FromTopId.PretzelJar));
    }

    private void PutWantedFirst(int column)
    {
        var ingredient = topNo.IndexOf(FromTopId.Ingredient);
        if (Board.Ingredients.ingEntryColumns.Contains(column) && !isIngredientForced && fromTopIdToFall.Contains(ingredient)) MoveFirst(ingredient);
        foreach (var id in (int[])[FromTopId.Flower, FromTopId.CookieDoll])
            if (Board.Flowers.CookieEntryColumns.Contains(column) && fromTopIdToFall.Contains(topNo.IndexOf(id))) MoveFirst(topNo.IndexOf(id));
        if (fromTopIdToFall.Contains(topNo.IndexOf(FromTopId.Pineapple))) MoveFirst(topNo.IndexOf(FromTopId.Pineapple));
    }

    internal int FirstRemaining(Func<int, bool> isWanted)
    {
        for (var rule = 0; rule < topNo.Count; rule++)
            if (isWanted(topNo[rule]) && topCounts[rule] >= 1) return rule;
        return -1;
    }

    private void QueueFirst(int rule)
    {
        if (rule >= 0 && !fromTopIdToFall.Contains(rule)) fromTopIdToFall.Insert(0, rule);
    }

    internal bool MoveFirst(int rule)
    {
        if (rule < 0) return false;
        fromTopIdToFall.Remove(rule);
        fromTopIdToFall.Insert(0, rule);
        return true;
    }

    /// <summary>Also notes whether candy bags may come.</summary>
    internal void ReadAll(LevelDocument document)
    {
        Read(document);
        if (document.ElementOrNull("FromTop")?.Has("Counter") == true) Board.CandyBags.hasCandyBags = Ids.Any(CandyBags.IsId);
    }

    /// <summary>Columns where something enters; without any in the document, all of them.</summary>
    internal List<int> EntryColumns(LevelDocument document, string name) => document.HasValue(name) ? document.Ints(name) : [.. Enumerable.Range(0, Grid.ColumnCount)];

    internal List<BlockManager> ExitCells(LevelDocument document, string name)
    {
        if (!document.HasValue(name)) return [];
        var columns = document.Ints(name);
        if (columns.Exists(column => column < 0 || column >= Grid.ColumnCount)) throw new LevelException(name, "names a column outside the board");
        return [.. columns.Select(column => Grid.EndCell(column, false)).OfType<BlockManager>()];
    }
}
