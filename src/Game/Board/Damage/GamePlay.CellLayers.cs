using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What one hit makes of a cell, by its code. Stones follow a table; the other covers are in
/// GamePlay.CoverLayers.cs, the glass of objects that stand on several cells in GamePlay.ShapeDamage.cs.
/// </summary>
public partial class GamePlay
{
    private const string TripleStone = "TrippleStoneBlock_T";
    private const string DoubleStone = "Health_2";
    internal const string StrongJelly = CellLook.StrongJelly;
    internal const string OneJelly = CellLook.OneJelly;
    private const int StonePoints = 1000;
    private const int LastStone = CellCode.LastStone;

    /// <summary>Two stones over a vacant cell, which may be the glass of a bird, and one, the cover of all other shapes.</summary>
    internal const int TwoVacantStones = 29;

    internal const int LastVacantStone = CellCode.LastVacantStone;

    /// <summary>Hits on stones still to make, and those at the start.</summary>
    public int stoneCounter, totalStone;

    public TextView? stoneTxt;

    private enum StoneBreak
    {
        Half,
        Full,
        Wafer,
    }

    /// <param name="Becomes">The code after the hit.</param>
    /// <param name="Cover">New picture of the cover; none leaves it to the break.</param>
    /// <param name="Jelly">Picture of the jelly beneath; none for a cell without.</param>
    private readonly record struct StoneHit(int Becomes, string? Cover, string? Jelly, int Points, StoneBreak Break);

    /// <summary>By cell code. Each stack comes three times: over strong jelly, over jelly, over none.</summary>
    private static readonly Dictionary<int, StoneHit> StoneHits = new()
    {
        // Over an object.
        [3] = new(6, TripleStone, StrongJelly, 0, StoneBreak.Wafer),
        [4] = new(7, TripleStone, OneJelly, 0, StoneBreak.Wafer),
        [5] = new(8, TripleStone, null, 0, StoneBreak.Wafer),
        [6] = new(9, DoubleStone, StrongJelly, StonePoints, StoneBreak.Wafer),
        [7] = new(10, DoubleStone, OneJelly, StonePoints, StoneBreak.Wafer),
        [8] = new(11, DoubleStone, null, StonePoints, StoneBreak.Wafer),
        [9] = new(12, null, StrongJelly, StonePoints, StoneBreak.Half),
        [10] = new(13, null, OneJelly, StonePoints, StoneBreak.Half),
        [11] = new(LastStone, null, null, StonePoints, StoneBreak.Half),
        [12] = new(CellCode.StrongJelly, null, StrongJelly, StonePoints, StoneBreak.Full),
        [13] = new(CellCode.Jelly, null, OneJelly, StonePoints, StoneBreak.Full),
        // Over a vacant cell. The order of the jellies is another one here.
        [22] = new(25, TripleStone, OneJelly, 0, StoneBreak.Wafer),
        [23] = new(26, TripleStone, null, 0, StoneBreak.Wafer),
        [24] = new(27, DoubleStone, StrongJelly, 0, StoneBreak.Wafer),
        [25] = new(28, DoubleStone, OneJelly, 0, StoneBreak.Wafer),
        [26] = new(TwoVacantStones, DoubleStone, null, 0, StoneBreak.Wafer),
        [27] = new(30, null, StrongJelly, 0, StoneBreak.Half),
        [28] = new(31, null, OneJelly, 0, StoneBreak.Half),
        [TwoVacantStones] = new(LastVacantStone, null, null, 0, StoneBreak.Half),
        [30] = new(CellCode.StrongJelly, null, StrongJelly, 0, StoneBreak.Full),
        [31] = new(CellCode.Jelly, null, OneJelly, 0, StoneBreak.Full),
        // Wafers of three layers, over an object and over a vacant cell.
        [53] = new(9, DoubleStone, StrongJelly, 0, StoneBreak.Wafer),
        [54] = new(10, DoubleStone, OneJelly, 0, StoneBreak.Wafer),
        [55] = new(11, DoubleStone, null, 0, StoneBreak.Wafer),
        [56] = new(27, DoubleStone, StrongJelly, 0, StoneBreak.Wafer),
        [57] = new(28, DoubleStone, OneJelly, 0, StoneBreak.Wafer),
        [58] = new(TwoVacantStones, DoubleStone, null, 0, StoneBreak.Wafer),
    };

    private void HitLayer(CellHit hit)
    {
        var cell = hit.Cell;
        switch (cell._BlockType)
        {
            case TwoVacantStones when Birds.isPrincessBlock(cell, false):
                Birds.CrackGlass(cell);
                break;
            case LastStone:
                BreakLastStone(cell, hit.FromMatch);
                break;
            case LastVacantStone:
                HitShape(cell, hit.FromMatch);
                break;
            case var code when CellCode.IsSixLayer(code):
                SixLayers.Hit(cell);
                break;
            case var code when CellCode.IsSpreadJam(code):
                SpreadJams.Clean(cell);
                break;
            case CellCode.Snow:
                SnowOnBoard.Hit(cell);
                break;
            case >= CellCode.FirstWired and <= CellCode.LastWired:
                CutWire(cell);
                break;
            case >= CellCode.StrongJelly and <= CellCode.VacantPlain:
                HitJelly(cell);
                break;
            case CellCode.Tray:
                Spiders.TearWeb(cell);
                break;
            case CellCode.DoubleWeb:
                cell._BlockType = CellCode.Tray;
                ShowJelly(cell, "spider1");
                break;
            case >= CellCode.FirstCloud and <= CellCode.LastCloud:
                Clouds.Hit(cell);
                break;
            default:
                if (StoneHits.TryGetValue(cell._BlockType, out var stone)) HitStone(cell, stone);
                break;
        }
    }

    private void HitStone(BlockManager cell, StoneHit stone)
    {
        var isMega = stone.Becomes is LastStone or LastVacantStone && cell._Block.Find(Counters.MegaBlast) != null;
        cell._BlockType = stone.Becomes;
        if (stone.Cover is not null) ShowCover(cell, stone.Cover);
        if (stone.Jelly is not null) ShowJelly(cell, stone.Jelly);
        StartRoutine(WallNutDestroyCall(cell, stone.Break == StoneBreak.Full, stone.Break == StoneBreak.Wafer, isMega));
        if (stone.Points > 0) AddPoints(stone.Points, cell);
        CountStone();
    }

    private void BreakLastStone(BlockManager cell, bool fromMatch)
    {
        if (!FreeMegaBlast(cell) && !FrozenFruits.Thaw(cell, fromMatch)) BreakPlate(cell);
        CountStone();
    }

    private void BreakPlate(BlockManager cell)
    {
        StartRoutine(WallNutDestroyCall(cell, full: true, isTripleLayer: false, isMegaBlast: false));
        SetBlockType(cell);
    }

    /// <summary>The last stone over a blast object leaves the code that the object carries.</summary>
    private bool FreeMegaBlast(BlockManager cell)
    {
        var blast = cell._Block.Find(Counters.MegaBlast);
        if (blast == null) return false;
        StartRoutine(WallNutDestroyCall(cell, full: true, isTripleLayer: false, isMegaBlast: true));
        cell._BlockType = blast.TagNumber();
        Destroy(blast);
        return true;
    }

    private void CountStone()
    {
        stoneCounter--;
        updateStoneTxt();
    }
}
