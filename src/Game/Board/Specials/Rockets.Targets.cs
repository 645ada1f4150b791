using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. Every cell of the board belongs to at most one of four kinds of targets; the level
/// says how often each kind is chosen.
/// </summary>
public sealed partial class Rockets
{
    internal const int ForObjectives = 0, ForSpecials = 1, ForObstacles = 2, ForCandies = 3, TargetKinds = 4;

    /// <summary>Targets and number of the small rockets of a rocket square.</summary>
    private List<float> SMRocketTragetProb = [];

    internal void Read(LevelDocument level)
    {
        const float equalShare = 25;
        if (level.Has("SquareMatchUpdate"))
        {
            var parts = level.Text("SquareMatchUpdate").Split('-', 2);
            if (parts.Length < 2) throw new LevelException("SquareMatchUpdate", "is written like 3-25/25/25/25");
            NoOFSMRocket = parts[0].TryParseInt(0);
            SMRocketTragetProb = [.. parts[1].Split('/').Select(text => LevelDocument.Number("SquareMatchUpdate", text))];
        }

        var missing = SMRocketTragetProb.Count == 0 ? equalShare : 0;
        while (SMRocketTragetProb.Count < TargetKinds) SMRocketTragetProb.Add(missing);
    }

    /// <summary>At most so many targets, in the order in which they were drawn.</summary>
    /// <param name="DoneCheckingBlocks">Cells that are no targets. Every cell that was looked at joins them.</param>
    internal List<BlockManager> GetFinalRocketBlastPlaces(int totalBlocksToSet, List<BlockManager> DoneCheckingBlocks)
    {
        var weights = SMRocketTragetProb.Count >= TargetKinds ? SMRocketTragetProb : [25, 25, 25, 25];
        var targets = GatherTargets(weights, DoneCheckingBlocks);
        foreach (var kind in targets) ShuffleGenericList(kind);
        foreach (var kind in (int[])[ForObjectives, ForObstacles])
        {
            HashSet<BlockManager> dropped = [.. GetBlocksToRemove(targets[kind])];
            targets[kind].RemoveAll(dropped.Contains);
        }

        List<BlockManager> chosen = [];
        for (var i = 0; i < totalBlocksToSet && PickTargetKind(weights, targets) is { } kind; i++)
        {
            // A weight beyond the four kinds stands for a rocket that does not strike.
            if (kind >= TargetKinds) continue;
            chosen.Add(targets[kind][0]);
            targets[kind].RemoveAt(0);
        }

        return chosen;
    }

    /// <summary>The heaviest kind first, so that it gets the cells that belong to several; the later of two equals.</summary>
    private List<BlockManager>[] GatherTargets(List<float> weights, List<BlockManager> looked)
    {
        List<BlockManager>[] targets = [[], [], [], []];
        var rules = TargetRules();
        HashSet<BlockManager> known = [.. looked];
        foreach (var kind in Enumerable.Range(0, TargetKinds).OrderByDescending(kind => weights[kind]).ThenByDescending(kind => kind))
            foreach (var cell in Grid.FirstUsable)
            {
                if (known.Contains(cell) || !rules[kind](cell)) continue;
                known.Add(cell);
                looked.Add(cell);
                targets[kind].Add(cell);
            }

        return targets;
    }

    private Func<BlockManager, bool>[] TargetRules()
    {
        var hasBoss = Board.Goals.IsOpen(Objective.BossHealth);
        HashSet<int> codes = [.. GetObjectiveBlockType()], kinds = [.. GetObjectiveCandyTag()];
        HashSet<BlockManager> shapes = [.. GetObjectiveBlockManager()];
        HashSet<BlockManager?> spiders = [.. Board.Creatures.bugContainer.Where(Board.Spiders.spiderContainer.Contains).Select(Grid.returnBlockForCandy)];
        return [IsForObjective, cell => cell.IsPlayable && Trait.RocketSpecial.Has(KindOn(cell)), IsObstacle,
            cell => cell._BlockType == CellCode.Plain && KindOn(cell) == ObjectKind.Candy];

        bool IsForObjective(BlockManager cell)
        {
            if (Board.Birds.isPrincessBlock(cell, true) && !Board.Goals.IsOpen(Objective.Princess)) return false;
            return (HiddenObjects.IsCovered(cell) && !hasBoss)
                || (codes.Contains(cell._BlockType) && !Trait.Shields.Has(KindOn(cell)))
                || shapes.Contains(cell) || kinds.Contains(KindOn(cell));
        }

        bool IsObstacle(BlockManager cell)
        {
            if (Trait.RocketObstacle.Has(KindOn(cell)) || spiders.Contains(cell) || Board.HiddenObjects.isRocketBlock(cell)) return true;
            if (HiddenObjects.IsCovered(cell)) return hasBoss;
            // These are struck for an objective, or not at all.
            if (Board.Cones.IsBare(cell) || Board.Popsicles.isIceCreamBlock(cell) || Board.BigWorms.isRingggWormBlock(cell) || Board.FrozenFruits.isFrozenFruit(cell)) return false;
            if (Board.Goals.IsOpen(Objective.Princess) && Board.Birds.isPrincessBlock(cell, true)) return false;
            if (Board.Trays.flowerContainer.Contains(cell._Block)) return false;
            return cell._BlockType is (>= CellCode.FirstStone and <= CellCode.LastWired) or CellCode.Tray
                or (>= CellCode.FirstThreeLayer and <= CellCode.StarExit);
        }
    }

    /// <summary>None when nothing is left to strike.</summary>
    private static int? PickTargetKind(List<float> weights, List<BlockManager>[] targets)
    {
        List<int> open = [.. Enumerable.Range(0, weights.Count).Where(kind => weights[kind] > 0 && (kind >= TargetKinds || targets[kind].Count > 0))];
        // Candies are always good for a rocket that finds nothing else.
        if (targets[ForCandies].Count > 0 && !open.Exists(kind => kind < ForCandies) && !open.Contains(ForCandies)) open.Add(ForCandies);
        if (!open.Exists(kind => kind < TargetKinds)) return null;

        // The share of an empty kind falls to the one after it.
        var drawn = Chance.Range(0f, open.Sum(kind => weights[kind]));
        var sum = 0f;
        for (var kind = 0; kind < weights.Count; kind++)
        {
            sum += weights[kind];
            if (drawn < sum && open.Contains(kind)) return kind;
        }

        return Chance.Pick(open.FindAll(kind => kind < TargetKinds));
    }

    // ---- What the objectives ask for ----

    private IEnumerable<Order> OpenOrders => Board.Goals.IsOpen(Objective.Orders) ? Board.Goals.Orders.Select(Order.Find).OfType<Order>() : [];

    /// <summary>Cell codes that an open objective wants hit.</summary>
    private List<int> GetObjectiveBlockType()
    {
        List<int> codes = [];
        if (Board.Goals.IsOpen(Objective.Jelly)) codes.AddRange(CellCode.All(code => CellLook.Of(code).JellyCount > 0));
        foreach (var order in OpenOrders)
            if (order.RocketsSeekCells is { } wanted) codes.AddRange(CellCode.All(wanted));
        if (Board.Goals.IsOpen(Objective.Stone)) codes.AddRange(CellCode.All(CellCode.IsStone));
        return codes;
    }

    /// <summary>Cells of objects that cover several.</summary>
    private List<BlockManager> GetObjectiveBlockManager()
    {
        List<List<BlockManager>> shapes = [.. OpenOrders.SelectMany(order => order.RocketsSeekShapes?.Invoke(Board) ?? [])];
        if (Board.Goals.IsOpen(Objective.Princess)) shapes.AddRange(Board.Birds.princessBlocksList);
        if (Board.Goals.IsOpen(Objective.Bears) || Board.Goals.IsOpen(Objective.BossHealth)) shapes.AddRange(Board.HiddenObjects.bearBlocksList);
        return [.. shapes.SelectMany(shape => shape)];
    }

    /// <summary>Kinds of objects that an open objective wants hit.</summary>
    internal List<int> GetObjectiveCandyTag()
    {
        List<int> kinds = [.. OpenOrders.Select(order => order.RocketsSeek).OfType<int>()];
        if (Board.Goals.IsOpen(Objective.Tray) || Board.Goals.IsOpen(Objective.SpecialObjects)) kinds.AddRange([ObjectKind.Flower, ObjectKind.CookieDoll]);
        return kinds;
    }

    /// <summary>
    /// Cells to leave out: one rocket is enough for an object of several cells, and rings take none.
    /// </summary>
    private List<BlockManager> GetBlocksToRemove(List<BlockManager> TypeBlocks)
    {
        (IEnumerable<List<BlockManager>> Shapes, bool KeepsOne)[] all =
        [
            (Board.JamSlices.JamSliceObjList.Select(plate => plate._JamSliceBlocks), true), (Board.BigWorms.ringggWormBlocksList, true),
            (Board.Popsicles.iceCreamBlocksList, true), (Board.Cones.coneBlocksList, true), (Board.Rings.ringggBlocksList, false), (Board.BigBombRings.newringggBlocksList, false),
            (Board.BigBombs.bigBombBlocksList, true),
        ];
        List<BlockManager> removed = [];
        foreach (var cell in TypeBlocks)
        {
            if (removed.Contains(cell)) continue;
            foreach (var (shapes, keepsOne) in all)
                foreach (var other in shapes.Where(shape => shape.Contains(cell)).SelectMany(shape => shape))
                    if (other != cell || !keepsOne) removed.AddOnce(other);
        }

        return removed;
    }
}
