using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Stones cover a cell in up to four layers, over a sweet or over nothing.</summary>
public sealed class Stones : ThingOnBoard
{
    private const string TripleStone = "TrippleStoneBlock_T";
    private const string DoubleStone = "Health_2";

    private const int StonePoints = 1000;

    /// <summary>Hits on stones still to make, and those at the start.</summary>
    private int stoneHitsLeft, stoneHitsAtStart;

    private TextView? stoneText;

    internal static BoardText Text => board => ref board.Stones.stoneText;

    public int Left => stoneHitsLeft;

    internal int AtStart => stoneHitsAtStart;

    /// <summary>A cell of the new board takes so many hits.</summary>
    internal void Lay(int hits) => stoneHitsAtStart += hits;

    /// <summary>All cells are there.</summary>
    internal void Begin() => stoneHitsLeft = stoneHitsAtStart;

    /// <summary>In the middle of the level; fewer, if below 0.</summary>
    internal void Add(int hits)
    {
        stoneHitsLeft += hits;
        ShowStoneHitsLeft();
    }

    internal void UpdateAmount() => Board.Goals.UpdateAmount(Objective.Stone, stoneHitsLeft, stoneText);

    [PerStep]
    private bool isWholeBreakHeard, isHalfBreakHeard;

    internal enum StoneBreak
    {
        Half,
        Full,
        Wafer,
    }

    /// <param name="Becomes">The code after the hit.</param>
    /// <param name="Cover">New picture of the cover; none leaves it to the break.</param>
    /// <param name="Jelly">Picture of the jelly beneath; none for a cell without.</param>
    internal readonly record struct StoneHit(int Becomes, string? Cover, string? Jelly, int Points, StoneBreak Break);

    /// <summary>By cell code. Each stack comes three times: over strong jelly, over jelly, over none.</summary>
    internal static readonly Dictionary<int, StoneHit> StoneHits = new()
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

    private void ShowStoneHitsLeft() => Goals.ShowRemaining(stoneText, stoneHitsLeft, IsOpen(Objective.Stone));

    internal void HitStone(Cell cell, StoneHit stone)
    {
        var isMega = stone.Becomes is LastStone or LastVacantStone && cell.Tile.Find(Counters.MegaBlast) != null;
        cell.Code = stone.Becomes;
        if (stone.Cover is not null) ShowCover(cell, stone.Cover);
        if (stone.Jelly is not null) ShowJelly(cell, stone.Jelly);
        StartRoutine(ShowBreak(cell, stone.Break == StoneBreak.Full, stone.Break == StoneBreak.Wafer, isMega));
        if (stone.Points > 0) AddPoints(stone.Points);
        Add(-1);
    }

    internal void BreakLastStone(Cell cell, bool fromMatch)
    {
        if (!FreeMegaBlast(cell) && !Board.FrozenFruits.Thaw(cell, fromMatch)) BreakPlate(cell);
        Add(-1);
    }

    internal void BreakVacantPlate(Cell cell)
    {
        if (!FreeMegaBlast(cell))
        {
            BreakPlate(cell);
            ShowJelly(cell, null);
        }

        if (!Board.Birds.BreakGlass(cell)) Add(-1);
    }

    private void BreakPlate(Cell cell)
    {
        StartRoutine(ShowBreak(cell, full: true, isTripleLayer: false, isMegaBlast: false));
        RestoreFormerCode(cell);
    }

    /// <summary>The last stone over a blast object leaves the code that the object carries.</summary>
    private bool FreeMegaBlast(Cell cell)
    {
        var blast = cell.Tile.Find(Counters.MegaBlast);
        if (blast == null) return false;
        StartRoutine(ShowBreak(cell, full: true, isTripleLayer: false, isMegaBlast: true));
        cell.Code = blast.TagNumber();
        Destroy(blast);
        return true;
    }

    // ---- Stones ----

    /// <summary>The break of a stone: one of its layers, the whole plate, or a wafer of three layers.</summary>
    private IEnumerator<Wait> ShowBreak(Cell cell, bool full, bool isTripleLayer, bool isMegaBlast)
    {
        PlayStoneBreak(full, isTripleLayer);
        yield return Wait.Frame;
        var cover = cell.Cover;
        if (cover != null) cover.Object.LocalAngle = 0;
        if (isTripleLayer)
        {
            EffectAt(cell, "wafer_ThreeLater");
        }
        else if (full)
        {
            HideCover(cell);
            EffectAt(cell, isMegaBlast ? "megaBlast-double_layer" : "double layer plate");
        }
        else
        {
            ShowCover(cell, isMegaBlast ? "MegaBlast1" : "Health_4");
            EffectAt(cell, isMegaBlast ? "megaBlast-single_layer" : "4_layer_chocolate");
        }
    }

    /// <summary>Whole breaks sound once in a cascade step, and so do half ones.</summary>
    private void PlayStoneBreak(bool full, bool isTripleLayer)
    {
        if (full || isTripleLayer)
        {
            if (isWholeBreakHeard) return;
            isWholeBreakHeard = true;
            StartClip(isTripleLayer ? BoardClips.Instance.ThreeLayerStoneBreak : Board.BoardSounds.GetSound("CakeDishSounds", "CakeDishBreak"));
            return;
        }

        if (isHalfBreakHeard) return;
        isHalfBreakHeard = true;
        StartClip(Board.BoardSounds.GetSound("CakeDishSounds", "CakeBreak"));
    }
}
