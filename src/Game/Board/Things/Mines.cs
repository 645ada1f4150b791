using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Mines: those that lie side by side go off together.</summary>
public sealed class Mines : ThingOnBoard
{
    internal static Thing Row => new(TakenByBlasts | Stays | Heavy | BlocksIceBags | HitOnItsCell
        | HitAcrossStick | HitUnderCovers | RocketObstacle | BlocksCandyBags | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff)
    {
        HitAnywhere = AtOnce((board, hit) => board.Mines.case42(hit.Cell, hit.Candy, hit.FromMatch)),
        Forms = [new(LevelId.Mine, "mine", at => at.Board.Mines.GenerateMines(at.Candy))],
        Orders =
        [
            new(OrderId.Mine, "ObjStoveMine", board => ref board.Mines.mineCounter, board => ref board.Mines.mineTxt)
            {
                KeepsIconPlace = true,
                RocketsSeek = ObjectKind.Mine,
                HintsSeek = ObjectKind.Mine,
                Placed = level => level.CountThings(LevelId.Mine),
            },
        ],
    };

    private const int Hits = 5;

    /// <summary>By the hits that are left: what is cleared away, and what comes to light.</summary>
    private static readonly (string[] Gone, string[] Bared, string Effect, string Sound)[] Stages =
    [
        ([], [], "", ""),
        (["L-21", "L-2"], ["L-1", "L-11"], "mine_layer_4", "mine_4"),
        (["L-31", "L-3"], ["L-21"], "mine_layer_3", "mine_3"),
        (["L-4"], ["L-31"], "mine_layer_2", "mine_2"),
        (["L-5"], ["L-4"], "mine_layer_1", "mine_1"),
    ];

    /// <summary>Set off, and those that have gone off in this move.</summary>
    private readonly List<BlockManager> readyMines = [];

    [PerMove]
    private readonly List<BlockManager> doneMines = [];

    private int mineCounter;
    private TextView? mineTxt;

    public List<List<BlockManager>> connectedMineList = [];

    public List<BlockManager> mineList = [];

    private void GenerateMines(SceneObject Candy)
    {
        Dress(Candy, "GamePlay/mine", "Mine", new Vector3(0, 0, -0.001f));
        Remember(Candy, Need, Hits);
        Candy.Name += ",Mine";
        Candy.SetKind(ObjectKind.Mine);
        LoadSoundPrefeb("MineSounds");
    }

    private void case42(BlockManager b, SceneObject _Candy, bool FromAdjecent)
    {
        var left = (_Candy.CountOf(Need) ?? 1) - 1;
        var box = _Candy.Find("Mine/Box");
        if (box != null) Shake(box, 0.4f, 30);
        if (left < 1)
        {
            readyMines.AddOnce(b);
            return;
        }

        _Candy.SetCount(Need, left);
        if (left >= Stages.Length) return;
        var stage = Stages[left];
        if (box != null)
        {
            foreach (var part in stage.Gone) box.ShowPart(part, false);
            foreach (var part in stage.Bared) box.ShowPart(part, true);
        }

        EffectOver(b, stage.Effect, 1);
        StartClip(getSound("MineSounds", stage.Sound));
    }

    /// <summary>One after the other, from the one that was set off outward.</summary>
    internal IEnumerator<Wait> Blast()
    {
        if (readyMines.Count == 0) yield break;
        List<BlockManager> setOff = [.. readyMines];
        readyMines.Clear();
        foreach (var first in setOff)
        {
            // Its group has gone off with another one.
            if (first._AdjacentBlocks.Exists(doneMines.Contains)) continue;
            var group = connectedMineList.Find(group => group.Contains(first));
            if (group is null) continue;
            foreach (var mine in group.OrderBy(mine => Vector3.Distance(mine._Block.Position, first._Block.Position)).ToList())
                if (HoldsKind(mine, ObjectKind.Mine) && doneMines.AddOnce(mine)) yield return StartRoutine(Blast(mine, [.. group, .. setOff]));
        }
    }

    private IEnumerator<Wait> Blast(BlockManager mine, List<BlockManager> others)
    {
        List<BlockManager> blasted = [];
        foreach (var cell in mine._AdjacentBlocks)
            if (!others.Contains(cell)) Board.Blasts.AddToListIfValid(cell, blasted);
        EffectOver(mine, "blast_mine", 1);
        StartClip(getSound("MineSounds", "mine_5"));
        ClearCell(mine, mine._Candy, shrinks: false);
        mineCounter++;
        addToMatchedBlock(blasted);
        yield return StartRoutine(UpdateMatchBlocks());
        yield return Wait.Seconds(0.01f);
    }

    public List<List<BlockManager>> mineListingProcess()
    {
        List<List<BlockManager>> groups = [];
        foreach (var mine in mineList)
            if (!groups.Exists(group => group.Contains(mine))) groups.Add(getListOfConnectedMineWithThis(mine));
        return groups;
    }

    private List<BlockManager> getListOfConnectedMineWithThis(BlockManager mine) => [mine, .. getConnectedMines(mine)];

    /// <summary>All mines that can be reached from this one, without it.</summary>
    private List<BlockManager> getConnectedMines(BlockManager mine)
    {
        List<BlockManager> found = [];
        addAdjecentMines(mine, found);
        found.Remove(mine);
        return found;
    }

    private void addAdjecentMines(BlockManager mine, List<BlockManager> found)
    {
        foreach (var next in mine._AdjacentBlocks)
        {
            if (!mineList.Contains(next) || found.Contains(next)) continue;
            found.Add(next);
            addAdjecentMines(next, found);
        }
    }
}
