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
    /// What a hit does to stones, by the first of their three codes: over strong jelly, over jelly, over none. So 6, 7
    /// and 8 are three layers, and become 9, 10 and 11.
    /// </summary>
    private static readonly StoneRow[] Layers =
    [
        // Over a sweet, from four layers to one.
        new(3, 6, TripleStone, 0, StoneBreak.Wafer),
        new(6, 9, DoubleStone, StonePoints, StoneBreak.Wafer),
        new(9, 12, null, StonePoints, StoneBreak.Half),
        new(12, CellCode.StrongJelly, null, StonePoints, StoneBreak.Full),
        // Over no sweet.
        new(21, 24, TripleStone, 0, StoneBreak.Wafer),
        new(24, 27, DoubleStone, 0, StoneBreak.Wafer),
        new(27, 30, null, 0, StoneBreak.Half),
        new(30, CellCode.StrongJelly, null, 0, StoneBreak.Full),
        // Wafers of three layers, over a sweet and over none.
        new(53, 9, DoubleStone, 0, StoneBreak.Wafer),
        new(56, 27, DoubleStone, 0, StoneBreak.Wafer),
    ];

    /// <summary>
    /// By cell code. Some have rules of their own: <see cref="BreakLastStone"/> and <see cref="BreakVacantPlate"/> take
    /// the last layers without jelly, and what would be four layers over strong jelly is snow.
    /// </summary>
    internal static readonly Dictionary<int, StoneHit> StoneHits = Layers
        .SelectMany(stone => new[] { stone.Over(0, StrongJelly), stone.Over(1, OneJelly), stone.Over(2, null) })
        .Where(hit => hit.Code is not (LastStone or LastVacantStone or CellCode.Snow))
        .ToDictionary(hit => hit.Code, hit => hit.Hit);

    /// <param name="Becomes">The first of the three codes after the hit.</param>
    private sealed record StoneRow(int First, int Becomes, string? Cover, int Points, StoneBreak Break)
    {
        /// <param name="place">Of a code, in the three that belong together.</param>
        public (int Code, StoneHit Hit) Over(int place, string? jelly) =>
            (First + place, new StoneHit(Becomes + place, Cover, jelly, Points, Break));
    }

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
        var isHalf = how == StoneBreak.Half;
        if (isHalf ? isHalfBreakHeard : isWholeBreakHeard)
            return;
        if (isHalf)
            isHalfBreakHeard = true;
        else
            isWholeBreakHeard = true;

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
