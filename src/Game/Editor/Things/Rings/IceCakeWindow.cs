namespace Pelloria.Game;

/// <summary>The window of the level editor for ice cakes, which the board knows as <see cref="CakeBoxes"/>.</summary>
internal sealed class IceCakeWindow(GameEditor editor) : RingWindow<IceCakeSettings>(editor)
{
    protected override List<IceCakeSettings> Rings => Level.IceCakes;

    internal override void Draw() => DrawRingTable(ref Level.HasIceCakes, "Ice Cake");
}
