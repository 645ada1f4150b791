/*
 * Picks cells for rockets in two stages: the cells in use are sorted into four groups, then one
 * group is drawn by weight for each rocket and gives up its front cell. The sorting relies on two
 * rules built from the objectives that are open at that moment, so nothing is kept between calls.
 * Before the draw the groups are shuffled, and large objects among objectives and obstacles are
 * cut down to a single cell. The caller's list of cells already considered is read and extended on
 * the way, so passing the same list again keeps later rockets off those cells.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses where rockets strike. The level gives four groups of targets a weight each: objectives, specials, obstacles
/// and plain candies.
/// </summary>
public partial class GamePlay
{
    /// <summary>
    /// These numbers index the weights of the level, the rules and the lists of targets alike, so
    /// their order must match in all three. DrawGroup also relies on candies being the last.
    /// </summary>
    private const int ObjectiveTargets = 0, SpecialTargets = 1, ObstacleTargets = 2, CandyTargets = 3, TargetGroups = 4;

    private static readonly KindSet SpecialTargetKinds = new(ObjectKind.StripeUp, ObjectKind.StripeSide,
        ObjectKind.Wrapper, ObjectKind.ColourBomb, ObjectKind.WrapperPlus, ObjectKind.FreezeBlast, ObjectKind.RocketSquare,
        ObjectKind.RocketBox, ObjectKind.PartyPack);

    private static readonly KindSet ObstacleTargetKinds = new(ObjectKind.WobbleToy, ObjectKind.Licorice, ObjectKind.Mine,
        ObjectKind.PowerBreaker, ObjectKind.Egg, ObjectKind.Key, ObjectKind.Cage, ObjectKind.PowerGenerator,
        ObjectKind.HoneyBee, ObjectKind.RainbowGenerator);

    /// <summary>A rocket would not get through them to the cell.</summary>
    private static readonly KindSet KindsOverCover = new(ObjectKind.Lock, ObjectKind.ColourDiamond, ObjectKind.Object30,
        ObjectKind.Rock, ObjectKind.Oven, ObjectKind.PowerBreaker, ObjectKind.JamSlice);

    /// <summary>What an order asks for, as far as it stands on a single cell.</summary>
    private static readonly Dictionary<int, int> KindOfOrder = new()
    {
        [OrderId.SurprisePower] = ObjectKind.GiftBox,
        [OrderId.Licorice] = ObjectKind.Licorice,
        [OrderId.HoneyJar] = ObjectKind.CollectorJar,
        [OrderId.Cage] = ObjectKind.Cage,
        [OrderId.Mine] = ObjectKind.Mine,
        [OrderId.Cookie] = ObjectKind.FruitBasket,
        [OrderId.WobbleToy] = ObjectKind.WobbleToy,
        [OrderId.PowerBreaker] = ObjectKind.PowerBreaker,
        [OrderId.Gift] = ObjectKind.GiftBox,
        [OrderId.LockerCake] = ObjectKind.OpenedLockerCake,
        [OrderId.PartyPack] = ObjectKind.PartyPack,
        [OrderId.ColourDiamond] = ObjectKind.ColourDiamond,
        [OrderId.IceCream] = ObjectKind.IceCreamCup,
        [OrderId.CandyBag] = ObjectKind.CandyBag,
        [OrderId.Butterfly] = ObjectKind.Butterfly,
        [OrderId.JellyMonster] = ObjectKind.JellyMonster,
        [OrderId.PretzelJar] = ObjectKind.Pretzel,
        [OrderId.JamSlice] = ObjectKind.JamSlice,
    };

    private static readonly int[] JellyCodes =
        [3, 4, 6, 7, 9, 10, 12, 13, 18, 19, 21, 22, 24, 25, 27, 28, 30, 31, 36, 37, 39, 40, 42, 43, 44, 45, 53, 54, 56, 57];

    private static readonly int[] StoneCodes = [.. Codes(3, 14), .. Codes(21, 32), .. Codes(53, 58)];
    private static readonly int[] ObstacleCodes = [.. Codes(3, 41), CellCode.Tray, .. Codes(53, 59)];

    /// <summary>The codes of the cells that an order asks for.</summary>
    private static readonly Dictionary<int, int[]> CodesOfOrder = new()
    {
        [OrderId.Parachute] = Codes(50, 52),
        [OrderId.SpreadJam] = [.. Codes(18, 20), .. Codes(36, 38)],
        [OrderId.SixLayer] = [.. Codes(15, 17), .. Codes(33, 35)],
        [OrderId.FrozenFruit] = [14],
    };

    /// <summary>Draws up to so many targets. All that could have been one join <paramref name="DoneCheckingBlocks"/>.</summary>
    public List<BlockManager> GetFinalRocketBlastPlaces(int totalBlocksToSet, List<BlockManager> DoneCheckingBlocks)
    {
        // This adds each gathered cell to the caller's list, not just those drawn below, and does
        // so even if no target is asked for.
        var targets = GatherTargets(DoneCheckingBlocks);
        foreach (var group in targets) ShuffleGenericList(group);
        foreach (var group in (int[])[ObjectiveTargets, ObstacleTargets])
        {
            // Shuffling has to come first, as the cell that a large object keeps is the first one
            // in the list. Each group is trimmed by itself, so an object with cells in both groups
            // can keep one in each.
            var surplus = GetBlocksToRemove(targets[group]).ToHashSet();
            targets[group].RemoveAll(surplus.Contains);
        }

        List<BlockManager> drawn = [];
        for (var i = 0; i < totalBlocksToSet; i++)
        {
            // Emptied groups change the odds, so the group is drawn anew for each target. Taking
            // the front cell out of its list keeps it from being drawn twice.
            var group = DrawGroup(targets);
            if (group is null) break;
            // A level may list more than four weights. Drawing one of the extra ones uses up a
            // turn without a target, so the result can be shorter than was asked for.
            if (group >= TargetGroups) continue;
            drawn.Add(targets[group.Value][0]);
            targets[group.Value].RemoveAt(0);
        }

        return drawn;
    }

    /// <summary>The codes of cells that the open objectives ask for.</summary>
    public List<int> GetObjectiveBlockType()
    {
        List<int> codes = [];
        if (IsOpen(Objective.Jelly)) codes.AddRange(JellyCodes);
        if (IsOpen(Objective.Orders))
            foreach (var order in orderNo) codes.AddRange(CodesOfOrder.GetValueOrDefault(order, []));
        if (IsOpen(Objective.Stone)) codes.AddRange(StoneCodes);
        return codes;
    }

    /// <summary>The cells of large objects that the open objectives ask for.</summary>
    public List<BlockManager> GetObjectiveBlockManager()
    {
        // The inner lists are the live ones of the board, not copies. Only the flat list at the
        // end is new, and a cell can occur in it more than once.
        List<List<BlockManager>> shapes = [];
        if (IsOpen(Objective.Orders)) shapes.AddRange(orderNo.SelectMany(ShapesOfOrder));
        if (IsOpen(Objective.Princess)) shapes.AddRange(princessBlocksList);
        if (IsOpen(Objective.Bears)) shapes.AddRange(bearBlocksList);
        if (IsOpen(Objective.BossHealth)) shapes.AddRange(bearBlocksList);
        return [.. shapes.SelectMany(shape => shape)];
    }

    public List<int> GetObjectiveCandyTag()
    {
        List<int> kinds = [];
        if (IsOpen(Objective.Orders))
            foreach (var order in orderNo)
                if (KindOfOrder.TryGetValue(order, out var kind)) kinds.Add(kind);
        if (IsOpen(Objective.Tray) || IsOpen(Objective.SpecialObjects))
            kinds.AddRange([ObjectKind.Flower, ObjectKind.CookieDoll]);
        return kinds;
    }

    /// <summary>
    /// The cells to leave out, so that a large object is aimed at once: its first cell in the list stays. Rings cannot be
    /// hit at all.
    /// </summary>
    public List<BlockManager> GetBlocksToRemove(List<BlockManager> TypeBlocks)
    {
        (IEnumerable<List<BlockManager>> Shapes, bool KeepsFirst)[] kinds =
        [
            (JamSliceObjList.Select(slice => slice._JamSliceBlocks), true), (ringggWormBlocksList, true),
            (iceCreamBlocksList, true), (coneBlocksList, true), (ringggBlocksList, false), (newringggBlocksList, false),
            (bigBombBlocksList, true),
        ];
        // With an object on cells A, B and C and the list in the order B, A, C, B is met first and
        // stays while A and C are removed. For the two kinds of rings B is removed as well.
        List<BlockManager> removed = [];
        foreach (var cell in TypeBlocks)
        {
            // Without this, a later cell of the same object would count as a first one and remove
            // the cell that was kept.
            if (removed.Contains(cell)) continue;
            foreach (var (shapes, keepsFirst) in kinds)
                foreach (var shape in shapes.Where(shape => shape.Contains(cell)))
                    removed.AddRange(shape.FindAll(other => !removed.Contains(other) && !(keepsFirst && other == cell)));
        }

        return removed;
    }

    /// <summary>A cell on which a bear still has jelly.</summary>
    public bool isRocketBlock(BlockManager b) => GroupOf(bearBlocksList, b) >= 0;

    public bool isFrozenFruit(BlockManager b) => b._Block.Find("FrozenFruit") != null;

    /// <summary>Jelly has come back to a cell of a bear.</summary>
    public void AddBlockToRocketList(BlockManager b)
    {
        // The two lists run in parallel: at the same index, one has the cells that belong to a
        // bear and the other those that isRocketBlock looks for. A cell that is already there is
        // not added again.
        for (var i = 0; i < bearBlocks.Count && i < bearBlocksList.Count; i++)
            if (bearBlocks[i].Contains(b) && !bearBlocksList[i].Contains(b)) bearBlocksList[i].Add(b);
    }

    /// <summary>
    /// Both ends are included: Codes(50, 52) gives 50, 51 and 52.
    /// </summary>
    private static int[] Codes(int first, int last) => [.. Enumerable.Range(first, last - first + 1)];

    private List<List<BlockManager>> ShapesOfOrder(int order) => order switch
    {
        OrderId.BigBombRing => newringggBlocksList,
        OrderId.Popsicle or OrderId.HiddenObject => iceCreamBlocksList,
        OrderId.BigWorm => ringggWormBlocksList,
        OrderId.BigBomb => bigBombBlocksList,
        _ => [],
    };

    /// <summary>One list for each group. A cell that fits several belongs to the one with the largest weight.</summary>
    private List<BlockManager>[] GatherTargets(List<BlockManager> taken)
    {
        var rules = new Predicate<BlockManager>[TargetGroups];
        rules[ObjectiveTargets] = ObjectiveRule();
        rules[SpecialTargets] = cell => cell.IsPlayable && cell._Candy != null && SpecialTargetKinds.Has(cell._Candy.Kind());
        rules[ObstacleTargets] = ObstacleRule();
        rules[CandyTargets] = cell => cell._BlockType == CellCode.Plain && HoldsKind(cell, ObjectKind.Candy);

        var targets = new List<BlockManager>[TargetGroups];
        HashSet<BlockManager> done = [.. taken];
        // Of equal weights the later one comes first.
        foreach (var group in Enumerable.Range(0, TargetGroups).Reverse().OrderByDescending(TargetWeight))
        {
            // Cells claimed by a heavier group are skipped. With weights 30, 10, 30 and 5 the
            // order is obstacles, objectives, specials, candies, so a cell that is both obstacle
            // and objective counts as an obstacle.
            targets[group] = totalUsebleBlockList.FindAll(cell => !done.Contains(cell) && rules[group](cell));
            done.UnionWith(targets[group]);
            // A group without weight claims its cells here too, although it may never be drawn
            // from.
            taken.AddRange(targets[group]);
        }

        return targets;
    }

    /// <summary>
    /// A level that lists fewer than four weights gives the missing groups none.
    /// </summary>
    private float TargetWeight(int group) => group < SMRocketTragetProb.Count ? SMRocketTragetProb[group] : 0;

    private Predicate<BlockManager> ObjectiveRule()
    {
        // The three sets are built once for each gathering, so the rule itself only looks things
        // up for each cell.
        var codes = GetObjectiveBlockType().ToHashSet();
        var shapes = GetObjectiveBlockManager().ToHashSet();
        var kinds = new KindSet([.. GetObjectiveCandyTag()]);
        var (birds, boss) = (IsOpen(Objective.Princess), IsOpen(Objective.BossHealth));
        return cell =>
        {
            // Comes before all other tests: while the princess objective is not open, her cells
            // are no objective, even if their code or kind would fit.
            if (!birds && GroupOf(princessBlocksList, cell) >= 0) return false;
            var kind = cell._Candy != null ? cell._Candy.Kind() : ObjectKind.None;
            // Hidden objects count here only while the boss objective is not open; otherwise
            // ObstacleRule takes them. A kind that covers the cell rules out just the match by
            // code, so a colour diamond that an order asks for is still a target.
            return (!boss && HidesObject(cell)) || (codes.Contains(cell._BlockType) && !KindsOverCover.Has(kind))
                || shapes.Contains(cell) || kinds.Has(kind);
        };
    }

    private Predicate<BlockManager> ObstacleRule()
    {
        // Only bugs that are also in the spider container count, and they are looked up by the
        // cell they stand on now.
        var spiders = bugContainer.Where(spiderContainer.Contains).Select(GetBlockFromCandy).ToHashSet();
        var (birds, boss) = (IsOpen(Objective.Princess), IsOpen(Objective.BossHealth));
        // The exclusions apply only to cells that match by code. Bears with jelly, spiders, listed
        // kinds and, with the boss objective open, hidden objects count whatever the code is.
        return cell =>
            (ObstacleCodes.Contains(cell._BlockType) && GroupOf(iceCreamBlocksList, cell) < 0
                && GroupOf(ringggWormBlocksList, cell) < 0 && !isFrozenFruit(cell)
                && !(birds && GroupOf(princessBlocksList, cell) >= 0) && (boss || !HidesObject(cell))
                && !flowerContainer.Contains(cell._Block))
            || isRocketBlock(cell) || (boss && HidesObject(cell)) || spiders.Contains(cell)
            || (cell._Candy != null && ObstacleTargetKinds.Has(cell._Candy.Kind()));
    }

    private static bool HidesObject(BlockManager cell)
    {
        var hidden = cell._Block.Get<HiddenObjScript>();
        return hidden != null && hidden.layer >= 1;
    }

    /// <summary>
    /// A group by weight. The running sum also counts the groups that are used up, so the earlier groups gain by them.
    /// None when nothing is left.
    /// </summary>
    private int? DrawGroup(List<BlockManager>[] targets)
    {
        // Weights beyond the four groups take part in the draw, while missing ones are padded so
        // that the four groups can always be indexed.
        var count = Math.Max(SMRocketTragetProb.Count, TargetGroups);
        var isOut = new bool[count];
        for (var i = 0; i < CandyTargets; i++) isOut[i] = targets[i].Count == 0 || TargetWeight(i) <= 0;
        var othersAreOut = isOut.Take(CandyTargets).All(found => found);
        // Candies are the last resort: without weight they can be drawn only once objectives,
        // specials and obstacles are all out.
        isOut[CandyTargets] = targets[CandyTargets].Count == 0 || (TargetWeight(CandyTargets) <= 0 && !othersAreOut);
        int[] left = [.. Enumerable.Range(0, TargetGroups).Where(group => !isOut[group])];
        if (left.Length == 0) return null;

        // With weights 40, 30, 20 and 10 and no objectives left, the number lies between 0 and 60.
        // The sum below is 40 after objectives, which are skipped, and 70 after specials, so
        // specials are chosen each time.
        var drawn = Chance.Range(0f, Enumerable.Range(0, count).Where(group => !isOut[group]).Sum(TargetWeight));
        var sum = 0f;
        for (var group = 0; group < count; group++)
        {
            sum += TargetWeight(group);
            if (!isOut[group] && drawn < sum) return group;
        }

        // Reached when no sum exceeds the number drawn, as when all weights are 0 and only candies
        // are left. The pick is among the four real groups, never an extra weight.
        return Chance.Pick(left);
    }
}
