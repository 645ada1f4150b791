using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Jam and chocolate spread to a neighbour after a move in which they were not hit.</summary>
public sealed class SpreadJams : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SpreadJam, "spread-object", board => ref board.SpreadJams.spreadJamCount, board => ref board.SpreadJams.spreadJamText)
            {
                RocketsSeekCells = CellCode.IsSpreadJam,
                Placed = level => level.CountCells(CellCode.IsSpreadJam),
            },
        ],
    };

    /// <summary>The part of a cell that shows it.</summary>
    internal const string Look = "spreadJam";

    /// <summary>Cells with jam.</summary>
    public readonly List<Cell> JamCells = [];

    /// <summary>None has been cleaned in this move.</summary>
    [UntilNextMove]
    private bool canJamSpread = true;

    [PerStep]
    private bool isJamCleaningHeard;

    /// <summary>Cleaned in this move, and in the level.</summary>
    private int jamsCleanedInMove, spreadJamCount;

    private TextView? spreadJamText;

    internal void Add(Cell cell) => JamCells.Add(cell);

    internal void Remove(Cell cell) => JamCells.Remove(cell);

    internal void Clean(Cell cell)
    {
        var cover = cell.Cover;
        if (cover != null)
        {
            cover.Enabled = true;
            Destroy(cover.Object.Find(Look));
            cover.Object.SetActive(false);
        }

        JamCells.Remove(cell);
        spreadJamCount++;
        jamsCleanedInMove++;
        canJamSpread = false;
        EffectAt(cell, "cloud_sperad_blast");
        if (!isJamCleaningHeard) StartClip(BoardClips.Instance.SpreadJamDestroy);
        isJamCleaningHeard = true;

        var first = cell.Code < CellCode.FirstVacantSpreadJam ? CellCode.FirstSpreadJam : CellCode.FirstVacantSpreadJam;
        switch (cell.Code - first)
        {
            case 0:
                cell.Code = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case 1:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
            default:
                RestoreFormerCode(cell);
                ShowJelly(cell, null);
                break;
        }
    }

    /// <summary>Each counts for more if a move has cleaned several.</summary>
    internal int TakeBonus()
    {
        const int first = 250, each = 300;
        var points = (jamsCleanedInMove > 1 ? each : first) * jamsCleanedInMove;
        jamsCleanedInMove = 0;
        return points;
    }

    /// <summary>After a move that cleaned none, jam takes one free cell beside it.</summary>
    internal void Spread()
    {
        if (!canJamSpread) return;
        ShuffleList(JamCells);
        var jam = JamCells.Find(cell => cell.Neighbours.Exists(TakesJam));
        if (jam is null) return;
        var target = Chance.Pick(jam.Neighbours.FindAll(TakesJam));
        // The cell keeps its jelly, and its code under the jam tells of it.
        Board.CellMaker.CoverCell(target, UnderJam(target.Code));
        CreepFrom(jam, target);
        spreadJamCount--;
        StartClip(BoardClips.Instance.SpreadJamGrow);
        Board.Goals.UpdateOrders();
    }

    /// <summary>It comes out from under the jam beside it. For the rules it lies there already.</summary>
    private static void CreepFrom(Cell jam, Cell target)
    {
        const float time = 0.4f;
        var look = target.Cover!.Object.Find(Look);
        if (look == null) return;
        var way = jam.Tile.LocalPosition - target.Tile.LocalPosition + Vector3.UnitZ * 0.01f;
        Tween.MoveFrom(look, new TweenArgs { Position = way, IsLocal = true, Time = time, Ease = Ease.InOutSine });
        Tween.ScaleFrom(look, new TweenArgs { Scale = new Vector3(0.6f, 0.6f, 1), Time = time, Ease = Ease.InOutSine });
    }

    private static bool TakesJam(Cell cell) => cell.IsPlayable && !HiddenObjects.AreOn(cell)
        && (cell.Piece == null || cell.Piece.IsKind(PieceKind.Sweet));

    private static int UnderJam(int code) => code switch
    {
        CellCode.StrongJelly => CellCode.FirstSpreadJam,
        CellCode.Jelly => CellCode.FirstSpreadJam + 1,
        CellCode.Plain => CellCode.LastSpreadJam,
        CellCode.VacantStrongJelly => CellCode.FirstVacantSpreadJam,
        CellCode.VacantJelly => CellCode.FirstVacantSpreadJam + 1,
        _ => CellCode.LastVacantSpreadJam,
    };

    internal void AddJam(Cell cell)
    {
        var jam = CellMaker.AddObject("GamePlay/Cloude_Spread", CellMaker.UseCoverAsHolder(cell), SpreadJams.Look, new Vector3(0, 0, -0.01f));
        if (jam != null)
        {
            var pattern = jam.Find(Chance.Range(1, 3) == 1 ? "pattern_1" : "pattern_2");
            if (pattern != null) pattern.SetActive(true);
            jam.SetActive(true);
        }

        Add(cell);
    }
}
