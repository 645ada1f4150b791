using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Jam and chocolate spread to a neighbour after a move in which they were not hit.</summary>
public sealed class SpreadJams : ThingOnBoard
{
    internal static Thing Row => new(Trait.None)
    {
        Orders =
        [
            new(OrderId.SpreadJam, "spread-object", board => ref board.SpreadJams.spreadJamCounter, board => ref board.SpreadJams.spreadJamTxt)
            {
                RocketsSeekCells = CellCode.IsSpreadJam,
                Placed = level => level.CountCells(CellCode.IsSpreadJam),
            },
        ],
    };

    /// <summary>The part of a cell that shows it.</summary>
    internal const string Look = "spreadJam";

    /// <summary>Cells with jam.</summary>
    public readonly List<BlockManager> InfectedBlocks = [];

    /// <summary>None has been cleaned in this move.</summary>
    [UntilNextMove]
    private bool infect = true;

    [PerStep]
    private bool spreadjamDestroyCalled;

    /// <summary>Cleaned in this move, and in the level.</summary>
    private int collectedSpreadJamCounter, spreadJamCounter;

    private TextView? spreadJamTxt;

    internal void Add(BlockManager cell) => InfectedBlocks.Add(cell);

    internal void Remove(BlockManager cell) => InfectedBlocks.Remove(cell);

    internal void Clean(BlockManager cell)
    {
        var cover = cell._BlockOuterSprite;
        if (cover != null)
        {
            cover.Enabled = true;
            Destroy(cover.Object.Find(Look));
            cover.Object.SetActive(false);
        }

        InfectedBlocks.Remove(cell);
        spreadJamCounter++;
        collectedSpreadJamCounter++;
        infect = false;
        EffectAt(cell, "cloud_sperad_blast");
        if (!spreadjamDestroyCalled) StartClip(GamePlaySounds.instance.spreadJamDestroy);
        spreadjamDestroyCalled = true;

        var first = cell._BlockType < CellCode.FirstVacantSpreadJam ? CellCode.FirstSpreadJam : CellCode.FirstVacantSpreadJam;
        switch (cell._BlockType - first)
        {
            case 0:
                cell._BlockType = CellCode.StrongJelly;
                ShowJelly(cell, StrongJelly);
                break;
            case 1:
                cell._BlockType = CellCode.Jelly;
                ShowJelly(cell, OneJelly);
                break;
            default:
                SetBlockType(cell);
                ShowJelly(cell, null);
                break;
        }
    }

    /// <summary>Each counts for more if a move has cleaned several.</summary>
    internal int TakeBonus()
    {
        const int first = 250, each = 300;
        var points = (collectedSpreadJamCounter > 1 ? each : first) * collectedSpreadJamCounter;
        collectedSpreadJamCounter = 0;
        return points;
    }

    /// <summary>After a move that cleaned none, jam takes one free cell beside it.</summary>
    internal void InfectBlocks()
    {
        if (!infect) return;
        ShuffleGenericList(InfectedBlocks);
        var jam = InfectedBlocks.Find(cell => cell._AdjacentBlocks.Exists(TakesJam));
        if (jam is null) return;
        var target = Chance.Pick(jam._AdjacentBlocks.FindAll(TakesJam));
        // The cell keeps its jelly, and its code under the jam tells of it.
        Board.CellMaker.CoverCell(target, UnderJam(target._BlockType));
        CreepFrom(jam, target);
        spreadJamCounter--;
        StartClip(GamePlaySounds.instance.spreadJamGenerate);
        Board.Goals.UpdateOrders();
    }

    /// <summary>It comes out from under the jam beside it. For the rules it lies there already.</summary>
    private static void CreepFrom(BlockManager jam, BlockManager target)
    {
        const float time = 0.4f;
        var look = target._BlockOuterSprite!.Object.Find(Look);
        if (look == null) return;
        var way = jam._Block.LocalPosition - target._Block.LocalPosition + Vector3.UnitZ * 0.01f;
        Tween.MoveFrom(look, new TweenArgs { Position = way, IsLocal = true, Time = time, Ease = Ease.InOutSine });
        Tween.ScaleFrom(look, new TweenArgs { Scale = new Vector3(0.6f, 0.6f, 1), Time = time, Ease = Ease.InOutSine });
    }

    private static bool TakesJam(BlockManager cell) => cell.IsPlayable && !HiddenObjects.AreOn(cell)
        && (cell._Candy == null || cell._Candy.IsKind(ObjectKind.Candy));

    private static int UnderJam(int code) => code switch
    {
        CellCode.StrongJelly => CellCode.FirstSpreadJam,
        CellCode.Jelly => CellCode.FirstSpreadJam + 1,
        CellCode.Plain => CellCode.LastSpreadJam,
        CellCode.VacantStrongJelly => CellCode.FirstVacantSpreadJam,
        CellCode.VacantJelly => CellCode.FirstVacantSpreadJam + 1,
        _ => CellCode.LastVacantSpreadJam,
    };

    internal void AddJam(BlockManager cell)
    {
        var jam = CellMaker.AddObject("GamePlay/Cloude_Spread", CellMaker.HideBehind(cell), SpreadJams.Look, new Vector3(0, 0, -0.01f));
        if (jam != null)
        {
            var pattern = jam.Find(Chance.Range(1, 3) == 1 ? "pattern_1" : "pattern_2");
            if (pattern != null) pattern.SetActive(true);
            jam.SetActive(true);
        }

        Add(cell);
    }
}
