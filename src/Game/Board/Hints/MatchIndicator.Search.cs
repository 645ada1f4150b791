using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Looks for the moves that the board offers.</summary>
public partial class MatchIndicator
{
    /// <summary>From this level on, a pair of specials that can be swapped is move enough.</summary>
    private const int PowersFirstLevel = 11;

    /// <summary>
    /// Looks for moves. Without any, the board is shuffled; otherwise one is shown when <paramref name="heighlight"/> is set.
    /// </summary>
    public IEnumerator<Wait> FindNextMovable(bool heighlight)
    {
        FindMoves();
        if (!HasMove)
        {
            // Not started by name: the shuffle ends this search first and must live on.
            if (!LevelIsOver) yield return StartRoutine(GamePlay.instance!.Shuffle.ShuffleBoard(false));
            yield break;
        }

        var help = GamePlayUI.instance;
        if (!heighlight || !InputController.canInput || (help != null && help.isHelpOnScreen)) yield break;
        yield return StartRoutine(nameof(FindNextMovable), false);
        yield return StartRoutine(nameof(showMatch));
    }

    public bool HasMove =>
        PowerProbability.Count + ButterflyMatchProbalility.Count + BombMatchProbalility.Count
        + StripeMatchProbability.Count + NormalMatchProbability.Count + FourMatchProbability.Count > 0;

    /// <summary>Fills the lists of moves, powers first.</summary>
    public void FindMoves()
    {
        BlockMatchProbability.Clear();
        PowerProbability.Clear();
        ButterflyMatchProbalility.Clear();
        BombMatchProbalility.Clear();
        StripeMatchProbability.Clear();
        NormalMatchProbability.Clear();
        FourMatchProbability.Clear();

        if (FindPowerMoves()) return;
        foreach (var cell in GamePlay.instance!.Grid) FindMatches(cell);
        ProcessMatches();
    }

    /// <summary>Whether a stick keeps these two apart.</summary>
    public static bool StickInbetween(BlockManager firstBlock, BlockManager secondBlock) =>
        GamePlay.instance!.Sticks.FindStick(firstBlock, secondBlock) is not null;

    /// <summary>
    /// Three of the given cells on which objects of one colour make a move; none when they lie too far apart.
    /// </summary>
    public List<BlockManager> findBlockPlace(List<BlockManager> BlocksInSuffle)
    {
        var cells = BlocksInSuffle.ToHashSet();
        // Where no sweet can be the other half of the swap, anything else that moves will do.
        var places = FindPlace(BlocksInSuffle, cells, cells.Contains);
        return places.Count > 0 ? places : FindPlace(BlocksInSuffle, cells, CanSwapWith);
    }

    private List<BlockManager> FindPlace(List<BlockManager> inOrder, HashSet<BlockManager> cells, Func<BlockManager, bool> isPartner)
    {
        foreach (var cell in inOrder)
        {
            foreach (var index in cell._PossibleMoves)
            {
                var pattern = MovePattern.Lines[index];
                var swap = At(cell, pattern.Swap);
                var others = Array.ConvertAll(pattern.Others, place => At(cell, place));
                if (isPartner(swap) && Array.TrueForAll(others, cells.Contains) && !StickInbetween(cell, swap))
                    return [cell, .. others];
            }
        }

        return [];
    }

    /// <returns>True when the moves found are enough and no matches need to be looked for.</returns>
    private bool FindPowerMoves()
    {
        var enough = UserProfile.CurrentLevel >= PowersFirstLevel;
        var specials = GamePlay.instance!.Grid
            .Where(cell => cell.IsPlayable && cell._Candy != null && Trait.Special.Has(cell._Candy.Kind())).ToList();
        foreach (var one in specials)
        {
            var other = specials.Find(cell => one._AdjacentBlocks.Contains(cell) && !StickInbetween(one, cell));
            if (other is null || one._Candy!.IsKind(ObjectKind.FreezeBlast) || other._Candy!.IsKind(ObjectKind.FreezeBlast))
                continue;
            PowerProbability.Add(new MatchMaker(one, other, null));
            if (enough) return true;
        }

        foreach (var bomb in specials.Where(cell => cell._Candy!.IsKind(ObjectKind.ColourBomb)))
        {
            Chance.Shuffle(bomb._AdjacentBlocks);
            var other = bomb._AdjacentBlocks.Find(cell => cell.IsPlayable && cell._Candy != null
                && Trait.BombPartner.Has(cell._Candy.Kind()) && !StickInbetween(bomb, cell));
            if (other is null) continue;
            PowerProbability.Add(new MatchMaker(bomb, other, null));
            if (enough) return true;
        }

        if (specials.Count == 0 || Settings.GetInt(PowerUse.TapToFireKey) != 1) return false;
        var tapped = specials.Find(cell => PowerUse.FiresByTap(cell._Candy!.Kind()));
        if (tapped is null) return false;
        PowerProbability.Add(new MatchMaker(tapped, null, null));
        return enough;
    }

    private void FindMatches(BlockManager cell)
    {
        if (!cell.IsPlayable || cell._Candy == null || !IsMover(cell._Candy.Kind())) return;
        List<int> lines = [];
        foreach (var index in cell._PossibleMoves)
        {
            if (TryMove(cell, MovePattern.Lines[index]) is not { } move) continue;
            lines.Add(index);
            NormalMatchProbability.Add(move);
        }

        foreach (var index in cell._FourPossibleMoves)
            if (TryMove(cell, MovePattern.Squares[index]) is { } move) FourMatchProbability.Add(move);
        if (lines.Count > 0) BlockMatchProbability.Add(new BlockprobabilityManager(cell, lines));
    }

    private MatchMaker? TryMove(BlockManager cell, MovePattern pattern)
    {
        var name = cell._Candy!.Name;
        foreach (var place in pattern.Others)
        {
            var other = At(cell, place);
            if (other._Candy == null || other._Candy.Name != name || !IsMatchable(other._Candy.Kind())
                || other._BlockType is < CellCode.FirstWired or > CellCode.Tray) return null;
        }

        var swap = At(cell, pattern.Swap);
        if (!CanSwapWith(swap) || StickInbetween(cell, swap)) return null;
        return new MatchMaker(cell, swap, [.. pattern.Others.Select(place => At(cell, place))]);
    }

    private static bool CanSwapWith(BlockManager cell) => cell.IsPlayable && cell._Candy != null && IsSwappable(cell._Candy.Kind());

    private static bool IsMover(int kind) => IsSwappable(kind) && IsMatchable(kind);

    private static bool IsSwappable(int kind) => Trait.Swappable.Has(kind) && !Trait.NotInHints.Has(kind);

    /// <summary>Colour bombs and party packs are marked, so that nothing is like them.</summary>
    private static bool IsMatchable(int kind) =>
        Trait.Matchable.Has(kind) && !Trait.NotInHints.Has(kind) && kind is not (ObjectKind.ColourBomb or ObjectKind.PartyPack);

    /// <summary>Finds the bigger shapes among the lines: five, corners and four.</summary>
    private void ProcessMatches()
    {
        foreach (var found in BlockMatchProbability)
        {
            AddShapes(found, MovePattern.FiveInLine, ButterflyMatchProbalility);
            AddShapes(found, MovePattern.Corners, BombMatchProbalility);
            AddShapes(found, MovePattern.FourInLine, StripeMatchProbability);
        }
    }

    private static void AddShapes(BlockprobabilityManager found, int[][] shapes, List<MatchMaker> moves)
    {
        foreach (var shape in shapes)
        {
            if (!Array.TrueForAll(shape, found.ProbabilityMatchIndex.Contains)) continue;
            var cells = shape.SelectMany(index => MovePattern.Lines[index].Others).Distinct();
            moves.Add(new MatchMaker(found.Block, At(found.Block, MovePattern.Lines[shape[0]].Swap),
                [.. cells.Select(place => At(found.Block, place))]));
        }
    }

    private static BlockManager At(BlockManager cell, Offset place) =>
        GamePlay.instance!.Grid[cell._RowID + place.Row, cell._ColumnID + place.Column];
}
