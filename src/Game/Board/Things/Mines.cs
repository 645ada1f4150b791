using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A mine goes off after five hits, and blasts the cells around it. All mines that lay side by side with it as the
/// level began go off, too, one after the other.
/// </summary>
public sealed class Mines : ThingOnBoard
{
    internal static ThingRules Row =>
        new(
            TakenByBlasts
                | Stays
                | Heavy
                | BlocksIceBags
                | HitOnItsCell
                | HitAcrossStick
                | HitUnderCovers
                | RocketObstacle
                | BlocksCandyBags
                | KeepsWebsOff
                | KeepsFrogsOff
                | KeepsStonesOff
        )
        {
            HitAnywhere = AtOnce((board, hit) => board.Mines.Hit(hit.Cell, hit.Piece)),
            Forms = [new(LevelId.Mine, "mine", at => at.Board.Mines.Make(at.Piece))],
            Orders =
            [
                new(OrderId.Mine, "ObjStoveMine", board => board.Mines.blownUpMines)
                {
                    KeepsIconPlace = true,
                    RocketsSeek = PieceKind.Mine,
                    HintsSeek = PieceKind.Mine,
                    Placed = level => level.CountThings(LevelId.Mine),
                },
            ],
        };

    private const int Hits = 5;

    /// <summary>
    /// By the hits that are left, from 1 on: parts of the figure that go with the hit, parts that are seen now, and the
    /// effect and sound of it.
    /// </summary>
    private static readonly (string[] Gone, string[] Bared, string Effect, string Sound)[] Stages =
    [
        (["L-21", "L-2"], ["L-1", "L-11"], "mine_layer_4", "mine_4"),
        (["L-31", "L-3"], ["L-21"], "mine_layer_3", "mine_3"),
        (["L-4"], ["L-31"], "mine_layer_2", "mine_2"),
        (["L-5"], ["L-4"], "mine_layer_1", "mine_1"),
    ];

    /// <summary>Mines that have taken their last hit, and go off with the next step.</summary>
    private readonly List<Cell> readyMines = [];

    /// <summary>Mines that have gone off in this move, so that none does twice.</summary>
    [PerMove]
    private readonly List<Cell> explodedInMove = [];

    private readonly OrderTally blownUpMines = new();

    /// <summary>All mines of the level.</summary>
    private List<Cell> mineCells = [];

    /// <summary>Mines that lay side by side as the level began.</summary>
    private List<List<Cell>> mineGroups = [];

    public IReadOnlyList<List<Cell>> MineGroups => mineGroups;

    private void Make(SceneObject piece)
    {
        Dress(piece, "GamePlay/mine", "Mine", new Vector3(0, 0, -0.001f));
        Remember(piece, Need, Hits);
        piece.Name += ",Mine";
        piece.SetKind(PieceKind.Mine);
        LoadSoundSet("MineSounds");
    }

    private void Hit(Cell cell, SceneObject piece)
    {
        var left = (piece.CountOf(Need) ?? 1) - 1;
        var box = piece.Find("Mine/Box");
        if (box != null)
            Shake(box, 0.4f, 30);
        if (left < 1)
        {
            readyMines.AddOnce(cell);
            return;
        }

        piece.SetCount(Need, left);
        var stage = Stages[left - 1];
        if (box != null)
        {
            foreach (var part in stage.Gone)
                box.ShowPart(part, false);
            foreach (var part in stage.Bared)
                box.ShowPart(part, true);
        }

        EffectOver(cell, stage.Effect, 1);
        StartClip(GetSound("MineSounds", stage.Sound));
    }

    /// <summary>Each ready mine goes off, and after it the others of its group, the nearest first.</summary>
    internal IEnumerator<Wait> Blast()
    {
        if (readyMines.Count == 0)
            yield break;
        List<Cell> setOff = [.. readyMines];
        readyMines.Clear();
        foreach (var first in setOff)
        {
            var hasGroupGoneOff = first.Neighbours.Exists(explodedInMove.Contains);
            var group = mineGroups.Find(group => group.Contains(first));
            if (hasGroupGoneOff || group is null)
                continue;
            foreach (var mine in NearestFirst(group, first))
                if (HoldsKind(mine, PieceKind.Mine) && explodedInMove.AddOnce(mine))
                    yield return StartRoutine(GoOff(mine, [.. group, .. setOff]));
        }
    }

    private static List<Cell> NearestFirst(List<Cell> group, Cell first) =>
        [.. group.OrderBy(mine => Vector3.Distance(mine.Tile.Position, first.Tile.Position))];

    /// <param name="others">Mines that go off themselves, and need no blast.</param>
    private IEnumerator<Wait> GoOff(Cell mine, List<Cell> others)
    {
        List<Cell> blasted = [];
        foreach (var cell in mine.Neighbours)
            if (!others.Contains(cell))
                Board.Blasts.TakeCell(cell, blasted);
        EffectOver(mine, "blast_mine", 1);
        StartClip(GetSound("MineSounds", "mine_5"));
        ClearCell(mine, mine.Piece, shrinks: false);
        blownUpMines.Count++;
        HitAndQueue(blasted);
        yield return StartRoutine(ClearQueuedCells());
        yield return Wait.Seconds(0.01f);
    }

    internal void Add(Cell mine) => mineCells.Add(mine);

    /// <summary>Called once all mines are added.</summary>
    internal void Group()
    {
        foreach (var mine in mineCells)
            if (!mineGroups.Exists(group => group.Contains(mine)))
                mineGroups.Add(GetMineGroup(mine));
    }

    /// <summary>A mine, and after it all that can be reached from it over other mines.</summary>
    private List<Cell> GetMineGroup(Cell mine)
    {
        List<Cell> found = [];
        AddConnectedMines(mine, found);
        found.Remove(mine);
        return [mine, .. found];
    }

    private void AddConnectedMines(Cell mine, List<Cell> found)
    {
        foreach (var next in mine.Neighbours)
        {
            if (!mineCells.Contains(next) || found.Contains(next))
                continue;
            found.Add(next);
            AddConnectedMines(next, found);
        }
    }
}
