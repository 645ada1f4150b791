using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor for bombs with slots, which have small ones around them. <see cref="BigBombWindow"/>
/// is for another thing.
/// </summary>
internal sealed class SlottedBombWindow(GameEditor editor) : RingWindow<SlottedBombSettings>(editor)
{
    protected override List<SlottedBombSettings> Rings => Level.SlottedBombs;

    internal override void Draw()
    {
        DrawRingTable(ref Level.HasSlottedBombs, "BigBomb");
        Label(5, 262, $"Power {ProbabilityText}", width: 110);
        SpecialToggles.Draw(5, 282, Level.SlottedBombSpecials);
    }
}
