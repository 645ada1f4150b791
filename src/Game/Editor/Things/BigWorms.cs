using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Big worms in the level editor. They cover two cells by two and may sit in a cage.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasBigWorms;
    public readonly List<string> BigWormRows = ListOf(Slots, NotSet);
    public readonly List<string> BigWormColumns = ListOf(Slots, NotSet);

    internal const string WeakWorm = "4",
        StrongWorm = "8";

    /// <summary>Hits that each of them takes: <see cref="WeakWorm"/> or <see cref="StrongWorm"/>.</summary>
    public readonly List<string> BigWormHealth = ListOf(Slots, WeakWorm);

    public bool HasCagedBigWorms;

    /// <summary>Whose cage is open at the start. Only asked where there are cages.</summary>
    public readonly List<bool> IsBigWormOpen = ListOf(Slots, false);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup BigWorms = new((EditorLevel level) => ref level.HasBigWorms,
    [
        new("ringggWormX", level => level.BigWormRows), new("ringggWormY", level => level.BigWormColumns), new("RingBlockHealth", level => level.BigWormHealth, EditorLevel.WeakWorm),
    ], (_, _) => CellShapes.RectangleShape(2, 2));
}

internal sealed partial class DocumentWriter
{
    private void WriteBigWorms()
    {
        var slots = Write(SlotGroup.BigWorms);
        if (slots.Count > 0 && level.HasCagedBigWorms)
            Add("ringggIsOpen", string.Join(',', slots.Select(slot => level.IsBigWormOpen[slot] ? "1" : "0")));
    }
}

public sealed partial class GameEditor
{
    private void ShowBigWorm(int slot, Vector2 at) =>
        Stand(IsStrong(slot) ? "Pink_BigWorm_8" : "Pink_BigWorm_4", at, CellShapes.RectangleShape(2, 2));

    private bool IsStrong(int slot) => Number(BigWormHealth, slot) > 4;

    private void BigWormWindow()
    {
        if (Toggle(5, 2, 90, ref HasBigWorms, "Big Worm"))
        {
            var hasCages = Toggle(350, 5, 100, ref HasCagedBigWorms, "With Cage");
            // Without cages nothing stays open.
            if (!hasCages)
                Restore(name => name == nameof(IsBigWormOpen));
            Label(90, 25, 60, "Health");
            if (HasCagedBigWorms)
                Label(141, 25, 60, "IsOpen");
            SlotRows(
                5,
                25,
                265,
                ref slotScroll,
                Slots,
                [new("Row", BigWormRows), new("Col", BigWormColumns)],
                WormHealth
            );
        }

        Back(345, 295, "Back");
        if (Press(350, 50, 80, "Reset"))
            Forget(name =>
                name is nameof(BigWormRows) or nameof(BigWormColumns) or nameof(BigWormHealth) or nameof(IsBigWormOpen)
            );
    }

    private void WormHealth(int slot, float x, float y)
    {
        var isStrong = IsStrong(slot);
        if (Choice(x, y, 30, !isStrong, WeakWorm))
            BigWormHealth[slot] = WeakWorm;
        if (Choice(x + 32, y, 30, isStrong, StrongWorm))
            BigWormHealth[slot] = StrongWorm;
        if (HasCagedBigWorms)
            Toggle(x + 66, y, 14, IsBigWormOpen, slot, "");
    }
}
