namespace Pelloria.Game;

/// <summary>Big worms, some in a cage.</summary>
public abstract partial class EditorLevel
{
    public bool BigWormUsed, BigWormWithCage;
    public readonly List<string> ringggWormX = Of(Slots, "-1"), ringggWormY = Of(Slots, "-1"), ringggHealth = Of(Slots, "4");
    public readonly List<bool> ringggIsOpen = Of(Slots, false);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup BigWorms = new((EditorLevel level) => ref level.BigWormUsed,
    [
        new("ringggWormX", level => level.ringggWormX), new("ringggWormY", level => level.ringggWormY), new("RingBlockHealth", level => level.ringggHealth, "4"),
    ], (_, _) => CellShapes.Block(2, 2));
}

public sealed partial class GameEditor
{
    private void bigWormWindow()
    {
        if (Toggle(5, 2, 90, ref BigWormUsed, "Big Worm"))
        {
            // Without cages nothing stays open.
            if (!Toggle(350, 5, 100, ref BigWormWithCage, "With Cage")) Restore(name => name == nameof(ringggIsOpen));
            Label(90, 25, 60, "Health");
            if (BigWormWithCage) Label(141, 25, 60, "IsOpen");
            SlotRows(5, 25, 265, ref slotScroll, Slots, [new("Row", ringggWormX), new("Col", ringggWormY)], WormHealth);
        }

        Back(345, 295, "Back");
        if (Press(350, 50, 80, "Reset")) Forget(name => name is nameof(ringggWormX) or nameof(ringggWormY) or nameof(ringggHealth) or nameof(ringggIsOpen));
    }

    private void WormHealth(int slot, float x, float y)
    {
        var isBig = Number(ringggHealth, slot) > 4;
        if (Choice(x, y, 30, !isBig, "4")) ringggHealth[slot] = "4";
        if (Choice(x + 32, y, 30, isBig, "8")) ringggHealth[slot] = "8";
        if (BigWormWithCage) Toggle(x + 66, y, 14, ringggIsOpen, slot, "");
    }
}
