using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor for big bombs with small ones around them.</summary>
internal sealed class BigBombRingWindow(GameEditor editor) : RingWindow<BigBombRingSettings>(editor)
{
    protected override List<BigBombRingSettings> Rings => Level.BigBombRings;

    internal override void Draw()
    {
        DrawRingTable(ref Level.HasBigBombRings, "BigBomb");
        Label(5, 262, $"Power {ProbabilityText}", width: 110);
        SpecialToggles.Draw(5, 282, Level.BigBombRingSpecials);
    }
}
