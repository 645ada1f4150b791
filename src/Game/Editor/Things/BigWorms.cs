namespace Pelloria.Game;

/// <summary>Big worms, some in a cage.</summary>
public abstract partial class EditorLevel
{
    public bool HasBigWorms, HasCagedBigWorms;
    public readonly List<string> BigWormRows = Of(Slots, "-1"), BigWormColumns = Of(Slots, "-1"), BigWormHealth = Of(Slots, "4");
    public readonly List<bool> IsBigWormOpen = Of(Slots, false);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup BigWorms = new((EditorLevel level) => ref level.HasBigWorms,
    [
        new("ringggWormX", level => level.BigWormRows), new("ringggWormY", level => level.BigWormColumns), new("RingBlockHealth", level => level.BigWormHealth, "4"),
    ], (_, _) => CellShapes.RectangleShape(2, 2));
}

public sealed partial class GameEditor
{
    private void BigWormWindow()
    {
        if (Toggle(5, 2, 90, ref HasBigWorms, "Big Worm"))
        {
            // Without cages nothing stays open.
            if (!Toggle(350, 5, 100, ref HasCagedBigWorms, "With Cage")) Restore(name => name == nameof(IsBigWormOpen));
            Label(90, 25, 60, "Health");
            if (HasCagedBigWorms) Label(141, 25, 60, "IsOpen");
            SlotRows(5, 25, 265, ref slotScroll, Slots, [new("Row", BigWormRows), new("Col", BigWormColumns)], WormHealth);
        }

        Back(345, 295, "Back");
        if (Press(350, 50, 80, "Reset")) Forget(name => name is nameof(BigWormRows) or nameof(BigWormColumns) or nameof(BigWormHealth) or nameof(IsBigWormOpen));
    }

    private void WormHealth(int slot, float x, float y)
    {
        var isBig = Number(BigWormHealth, slot) > 4;
        if (Choice(x, y, 30, !isBig, "4")) BigWormHealth[slot] = "4";
        if (Choice(x + 32, y, 30, isBig, "8")) BigWormHealth[slot] = "8";
        if (HasCagedBigWorms) Toggle(x + 66, y, 14, IsBigWormOpen, slot, "");
    }
}
