using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Jam covers cells, and a hit cleans one. After a move that has cleaned none, jam spreads to one more cell. Chocolate
/// factories spread in the same way, and cannot be cleaned.
/// </summary>
public sealed class SpreadJams : ThingOnBoard
{
    internal static ThingRules Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SpreadJam, "spread-object", board => board.SpreadJams.cleanedJams)
            {
                RocketsSeekCells = CellCode.IsSpreadJam,
                Placed = level => level.CountCells(CellCode.IsSpreadJam),
            },
        ],
    };

    /// <summary>The figure of the jam, below the cover of its cell.</summary>
    private const string Look = "spreadJam";

    /// <summary>Cells with jam, and chocolate factories.</summary>
    public readonly List<Cell> JamCells = [];

    /// <summary>No jam has been cleaned in this move.</summary>
    [UntilNextMove]
    private bool canJamSpread = true;

    private int jamsCleanedInMove;

    /// <summary>
    /// Below zero if more has come during the level than was cleaned. The order asks for all jam, so it needs more when
    /// jam spreads.
    /// </summary>
    private readonly OrderTally cleanedJams = new();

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
        cleanedJams.Count++;
        jamsCleanedInMove++;
        canJamSpread = false;
        EffectAt(cell, "cloud_sperad_blast");
        StartClipOnce(BoardClips.Instance.SpreadJamDestroy);
        UncoverJelly(cell);
    }

    /// <summary>
    /// The code of a cell with jam tells what was below it: strong jelly, jelly or none. <see cref="UnderJam"/> has
    /// chosen it.
    /// </summary>
    private void UncoverJelly(Cell cell)
    {
        var first = cell.Code < CellCode.FirstVacantSpreadJam ? CellCode.FirstSpreadJam : CellCode.FirstVacantSpreadJam;
        switch (cell.Code - first)
        {
            case 0:
                cell.Code = CellCode.StrongJelly;
                ShowJelly(cell, CellLook.StrongJelly);
                break;
            case 1:
                cell.Code = CellCode.Jelly;
                ShowJelly(cell, CellLook.OneJelly);
                break;
            default:
                RestoreFormerCode(cell);
                ShowJelly(cell, null);
                break;
        }
    }

    /// <summary>
    /// At the end of a move: points for the jam that it has cleaned. Each counts for more if there were several.
    /// </summary>
    internal int TakeBonus()
    {
        const int first = 250,
            each = 300;
        var points = (jamsCleanedInMove > 1 ? each : first) * jamsCleanedInMove;
        jamsCleanedInMove = 0;
        return points;
    }

    /// <summary>After a move that has cleaned none, jam takes one free cell beside it.</summary>
    internal void Spread()
    {
        if (!canJamSpread)
            return;
        ShuffleList(JamCells);
        var jam = JamCells.Find(cell => cell.Neighbours.Exists(TakesJam));
        if (jam is null)
            return;
        var target = Chance.Pick(jam.Neighbours.FindAll(TakesJam));
        // The cell keeps its jelly, and its code under the jam tells of it.
        Board.CellMaker.CoverCell(target, UnderJam(target.Code));
        CreepFrom(jam, target);
        cleanedJams.Count--;
        StartClip(BoardClips.Instance.SpreadJamGrow);
        Board.GoalProgress.UpdateOrders();
    }

    /// <summary>Lets the new jam come out from under the old one. For the rules it lies there already.</summary>
    private static void CreepFrom(Cell jam, Cell target)
    {
        const float time = 0.4f;
        var look = target.Cover!.Object.Find(Look);
        if (look == null)
            return;
        var way = jam.Tile.LocalPosition - target.Tile.LocalPosition + Vector3.UnitZ * 0.01f;
        Tween.MoveFrom(
            look,
            new TweenArgs
            {
                Position = way,
                IsLocal = true,
                Time = time,
                Ease = Ease.InOutSine,
            }
        );
        Tween.ScaleFrom(
            look,
            new TweenArgs
            {
                Scale = new Vector3(0.6f, 0.6f, 1),
                Time = time,
                Ease = Ease.InOutSine,
            }
        );
    }

    private static bool TakesJam(Cell cell) =>
        cell.IsPlayable && !HiddenObjects.AreOn(cell) && (cell.Piece == null || cell.Piece.IsKind(PieceKind.Sweet));

    private static int UnderJam(int code) =>
        code switch
        {
            CellCode.StrongJelly => CellCode.FirstSpreadJam,
            CellCode.Jelly => CellCode.FirstSpreadJam + 1,
            CellCode.Plain => CellCode.LastSpreadJam,
            CellCode.VacantStrongJelly => CellCode.FirstVacantSpreadJam,
            CellCode.VacantJelly => CellCode.FirstVacantSpreadJam + 1,
            _ => CellCode.LastVacantSpreadJam,
        };

    /// <summary>Lays jam over a cell, as the level begins or later. The cell has its code already.</summary>
    internal void AddJam(Cell cell)
    {
        var jam = AddPart(CellThings.UseCoverAsHolder(cell), "GamePlay/Cloude_Spread", Look, new Vector3(0, 0, -0.01f));
        if (jam != null)
        {
            var pattern = jam.Find(Chance.Range(1, 3) == 1 ? "pattern_1" : "pattern_2");
            if (pattern != null)
                pattern.SetActive(true);
            jam.SetActive(true);
        }

        Add(cell);
    }
}
