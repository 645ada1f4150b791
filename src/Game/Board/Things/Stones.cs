using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Stones, which players see as biscuits and wafers, cover a cell in up to four layers. Each hit beside the cell takes
/// one. The code of the cell says how many are left, and what lies below them. A level can ask the player to break all
/// of them.
/// </summary>
public sealed class Stones : ThingOnBoard
{
    /// <summary>Pictures of three and of two layers.</summary>
    private const string TripleStone = "TrippleStoneBlock_T",
        DoubleStone = "Health_2";

    private const int StonePoints = 1000;

    /// <summary>Hits that all stones of the board still take.</summary>
    private int stoneHitsLeft;

    /// <summary>Hits that the stones of the level's own layout take.</summary>
    private int stoneHitsAtStart;

    private TextView? stoneText;

    internal static BoardText Text => board => ref board.Stones.stoneText;

    public int Left => stoneHitsLeft;

    internal int AtStart => stoneHitsAtStart;

    /// <summary>Called for each cell while the board is laid out.</summary>
    internal void Lay(int hits) => stoneHitsAtStart += hits;

    /// <summary>Called once all cells are laid out.</summary>
    internal void Begin() => stoneHitsLeft = stoneHitsAtStart;

    /// <param name="hits">Of stones that have come in the middle of the level. Below 0, so many are done.</param>
    internal void Add(int hits)
    {
        stoneHitsLeft += hits;
        ShowStoneHitsLeft();
    }

    internal void UpdateAmount() => Board.Goals.UpdateAmount(Objective.Stone, stoneHitsLeft, stoneText);

    [PerStep]
    private bool isWholeBreakHeard,
        isHalfBreakHeard;

    /// <summary>What is seen and heard of a hit.</summary>
    internal enum StoneBreak
    {
        /// <summary>One of two layers breaks.</summary>
        Half,

        /// <summary>The last layer breaks.</summary>
        Full,

        /// <summary>One of three or more layers breaks.</summary>
        Wafer,
    }

    /// <param name="Becomes">The code after the hit.</param>
    /// <param name="Cover">New picture of the stones. Without one, the break brings it.</param>
    /// <param name="Jelly">Picture of the jelly beneath; none for a cell without.</param>
    internal readonly record struct StoneHit(int Becomes, string? Cover, string? Jelly, int Points, StoneBreak Break);

    /// <summary>
    /// By cell code. Each number of layers has three codes: over strong jelly, over jelly, over none. The last layers
    /// without jelly, 14 and 32, are not in the list: <see cref="BreakLastStone"/> and <see cref="BreakVacantPlate"/>
    /// take them.
    /// </summary>
    internal static readonly Dictionary<int, StoneHit> StoneHits = new()
    {
        // Over a sweet, from four layers to one.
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
        // Over no sweet. Four layers over strong jelly are missing: their code would be 21, which is snow.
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
        // Wafers of three layers, over a sweet and over none.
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
        var isOneLayerLeft = stone.Becomes is LastStone or LastVacantStone;
        var isMegaBlast = isOneLayerLeft && cell.Tile.Find(Counters.MegaBlast) != null;
        cell.Code = stone.Becomes;
        if (stone.Cover is not null)
            ShowCover(cell, stone.Cover);
        if (stone.Jelly is not null)
            ShowJelly(cell, stone.Jelly);
        StartRoutine(ShowBreak(cell, stone.Break, isMegaBlast));
        if (stone.Points > 0)
            AddPoints(stone.Points);
        Add(-1);
    }

    /// <summary>The last layer over a sweet, without jelly. It may hide a frozen fruit.</summary>
    internal void BreakLastStone(Cell cell, bool fromMatch)
    {
        var hasBroken = FreeMegaBlast(cell) || Board.FrozenFruits.Thaw(cell, fromMatch);
        if (!hasBroken)
            BreakPlate(cell);
        Add(-1);
    }

    /// <summary>
    /// The last layer over a cell without a sweet. It may be the glass of a bird, which no goal counts as a stone.
    /// </summary>
    internal void BreakVacantPlate(Cell cell)
    {
        if (!FreeMegaBlast(cell))
        {
            BreakPlate(cell);
            ShowJelly(cell, null);
        }

        var wasGlassOfBird = Board.Birds.BreakGlass(cell);
        if (!wasGlassOfBird)
            Add(-1);
    }

    private void BreakPlate(Cell cell)
    {
        StartRoutine(ShowBreak(cell, StoneBreak.Full, isMegaBlast: false));
        RestoreFormerCode(cell);
    }

    /// <summary>
    /// A big counter that blew up has laid these stones. It has left an object below the tile, whose tag is the code
    /// that the cell gets back.
    /// </summary>
    /// <returns>Whether there was one.</returns>
    private bool FreeMegaBlast(Cell cell)
    {
        var blast = cell.Tile.Find(Counters.MegaBlast);
        if (blast == null)
            return false;
        StartRoutine(ShowBreak(cell, StoneBreak.Full, isMegaBlast: true));
        cell.Code = blast.TagNumber();
        Destroy(blast);
        return true;
    }

    // ---- What is seen and heard ----

    private IEnumerator<Wait> ShowBreak(Cell cell, StoneBreak how, bool isMegaBlast)
    {
        PlayBreak(how);
        yield return Wait.Frame;
        var cover = cell.Cover;
        if (cover != null)
            cover.Object.LocalAngle = 0;
        switch (how)
        {
            case StoneBreak.Wafer:
                EffectAt(cell, "wafer_ThreeLater");
                break;
            case StoneBreak.Full:
                HideCover(cell);
                EffectAt(cell, isMegaBlast ? "megaBlast-double_layer" : "double layer plate");
                break;
            case StoneBreak.Half:
                ShowCover(cell, isMegaBlast ? "MegaBlast1" : "Health_4");
                EffectAt(cell, isMegaBlast ? "megaBlast-single_layer" : "4_layer_chocolate");
                break;
        }
    }

    /// <summary>In a step, one half break is heard, and one of all others.</summary>
    private void PlayBreak(StoneBreak how)
    {
        ref var isHeard = ref how == StoneBreak.Half ? ref isHalfBreakHeard : ref isWholeBreakHeard;
        if (isHeard)
            return;
        isHeard = true;
        StartClip(
            how switch
            {
                StoneBreak.Half => Board.BoardSounds.GetSound("CakeDishSounds", "CakeBreak"),
                StoneBreak.Full => Board.BoardSounds.GetSound("CakeDishSounds", "CakeDishBreak"),
                _ => BoardClips.Instance.ThreeLayerStoneBreak,
            }
        );
    }
}
