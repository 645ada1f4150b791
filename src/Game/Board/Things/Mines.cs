using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A mine goes off after five hits, and blasts the cells at its four sides. All mines that lay side by side with it as
/// the level began go off, too, one after the other (<see cref="MineGroups"/>).
/// </summary>
public sealed class Mines : BoardThing
{
    /// <summary>A stage of the figure: with each hit, more of its gems lie open.</summary>
    /// <param name="Seen">Those of the <see cref="Parts"/> that are seen then.</param>
    /// <param name="Effect">Of the hit that leads to this stage, as the sound.</param>
    private sealed record FigureStage(int HitsLeft, string[] Seen, string Effect, string Sound);

    private static readonly FigureStage[] Stages =
    [
        new(HitsLeft: 4, Seen: ["L-4", "L-3", "L-2"], "mine_layer_1", "mine_1"),
        new(HitsLeft: 3, Seen: ["L-31", "L-3", "L-2"], "mine_layer_2", "mine_2"),
        new(HitsLeft: 2, Seen: ["L-21", "L-2"], "mine_layer_3", "mine_3"),
        new(HitsLeft: 1, Seen: ["L-11", "L-1"], "mine_layer_4", "mine_4"),
    ];

    /// <summary>
    /// One hit leads to each stage, and the last one sets the mine off. The text help_mines says "Five hits".
    /// With more hits, levels with mines get harder: their moves were chosen for this number.
    /// </summary>
    /// <remarks>It has to stand below the stages, which are made first.</remarks>
    private static readonly int HitsOfNewMine = Stages[0].HitsLeft + 1;

    /// <summary>All parts of the template mine.tpl that change. A new mine shows L-5, L-3 and L-2.</summary>
    private static readonly string[] Parts = ["L-5", "L-4", "L-31", "L-3", "L-21", "L-2", "L-11", "L-1"];

    /// <summary>Mines that have taken their last hit, and go off with the next step.</summary>
    private readonly List<Cell> readyMines = [];

    /// <summary>Mines that have gone off in this move, so that none does twice.</summary>
    [PerMove]
    private readonly List<Cell> explodedInMove = [];

    private readonly OrderTally blownUpMines = new();

    private void Make(SceneObject piece)
    {
        ReplacePicture(piece, "GamePlay/mine", "Mine", new Vector3(0, 0, -0.001f));
        piece.AddHiddenNumber(NeedPart, HitsOfNewMine);
        piece.PreventSweetMatches("Mine");
        piece.SetKind(PieceKind.Mine);
        LoadSoundSet("MineSounds");
    }

    private void Hit(Cell cell, SceneObject piece)
    {
        var hitsLeft = (piece.GetNumber(NeedPart) ?? 1) - 1;
        var box = piece.Find("Mine/Box");
        if (box != null)
            Shake(box, 0.4f, 30);
        if (hitsLeft < 1)
        {
            readyMines.AddOnce(cell);
            return;
        }

        piece.SetNumber(NeedPart, hitsLeft);
        var stage = Array.Find(Stages, stage => stage.HitsLeft == hitsLeft)!;
        if (box != null)
            foreach (var part in Parts)
                box.ShowPart(part, stage.Seen.Contains(part));
        SpawnEffectOver(cell, stage.Effect, 1);
        PlaySound(GetSound("MineSounds", stage.Sound));
    }

    /// <summary>Each ready mine goes off, and after it the others of its group, the nearest first.</summary>
    internal IEnumerator<Wait> Blast()
    {
        if (readyMines.Count == 0)
            yield break;
        var ready = ReadyThings.Take(readyMines);
        foreach (var first in ready)
        {
            // A jelly monster may have moved a mine to another cell. It belongs to no group there, and goes off alone.
            var group = Board.MineGroups.GroupOf(first) ?? [first];
            var hasGoneOffWithAnother = group.Exists(explodedInMove.Contains);
            if (hasGoneOffWithAnother)
                continue;
            List<Cell> explodingMines = [.. group, .. ready];
            foreach (var mine in NearestFirst(group, first))
                if (HoldsKind(mine, PieceKind.Mine) && explodedInMove.AddOnce(mine))
                    yield return StartRoutine(Explode(mine, explodingMines));
        }
    }

    private static List<Cell> NearestFirst(List<Cell> group, Cell first) =>
        [.. group.OrderBy(mine => Vector3.Distance(mine.Tile.Position, first.Tile.Position))];

    /// <param name="explodingMines">They go off themselves, and so need no blast.</param>
    private IEnumerator<Wait> Explode(Cell mine, List<Cell> explodingMines)
    {
        const float untilNextMine = 0.01f;
        List<Cell> blasted = [];
        foreach (var cell in mine.Neighbours)
            if (!explodingMines.Contains(cell))
                Board.Blasts.TakeAndHit(cell, blasted);
        SpawnEffectOver(mine, "blast_mine", 1);
        PlaySound(GetSound("MineSounds", "mine_5"));
        ClearCell(mine, mine.Piece, shrinks: false);
        blownUpMines.Count++;
        HitAndQueue(blasted);
        yield return StartRoutine(ClearQueuedCells());
        yield return Wait.Seconds(untilNextMine);
    }

    // ---- Their rules, for the board and its levels ----

    private const Trait Traits =
        ClearedByBlasts
        | NeverFalls
        | ResistsBlastWaves
        | BlocksIceBags
        | HitOnItsCell
        | HitAcrossStick
        | ShieldedBySticks
        | RocketObstacle
        | BlocksCandyBags
        | BlocksWebs
        | BlocksFrogs
        | BlocksStones;

    internal static ThingRules Rules => new(Traits)
    {
        HitAnywhere = AtOnce((board, hit) => board.Mines.Hit(hit.Cell, hit.Piece)),
        Forms = [new(LevelId.Mine, "mine", at => at.Board.Mines.Make(at.Piece))],
        Orders =
        [
            new(OrderId.Mine, "ObjStoveMine", board => board.Mines.blownUpMines)
            {
                KeepsIconPlace = true,
                RocketTargetKind = PieceKind.Mine,
                HintTargetKind = PieceKind.Mine,
                CountPlaced = level => level.CountThings(LevelId.Mine),
            },
        ],
    };
}
