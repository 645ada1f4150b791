using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms in the level editor. They lie under the board and heal the boss.</summary>
public abstract partial class EditorLevel
{
    public bool HasWorms;
    public readonly List<string> WormRows = ListOf(Slots, NotSet);
    public readonly List<string> WormColumns = ListOf(Slots, NotSet);

    /// <summary>
    /// The number of each worm's shape: <see cref="CellShapes.Strip"/> has its cells. For a rectangle of an old file,
    /// its rows.
    /// </summary>
    public readonly List<string> WormShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="WormShapes"/>. For a rectangle of an old
    /// file, its columns.
    /// </summary>
    public readonly List<string> WormWidths = ListOf(Slots, NotSet);

    /// <summary>False for a rectangle of an old file. It is saved as it was read.</summary>
    public readonly List<bool> HasWormShape = ListOf(Slots, true);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Worms = new((EditorLevel level) => ref level.HasWorms,
    [
        new("wormsBlockX", level => level.WormRows), new("wormsBlockY", level => level.WormColumns),
        new("wormsSizeRow", level => level.WormShapes, IsSize: true), new("wormsSizeCol", level => level.WormWidths, IsSize: true),
    ], (level, slot) => CellShapes.Strip(Number(level.WormShapes, slot)), level => level.HasWormShape);
}

public sealed partial class GameEditor
{
    private void ShowWorm(int slot, Vector2 at)
    {
        foreach (var (i, (row, column)) in OnBoard(SlotGroup.Worms, slot).Index())
            if (
                Stand("worm" + WormShapes[slot].Trim(), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is
                { } piece
            )
                piece.Require<BoardSprite>().SpriteId = i;
    }

    private void WormWindow()
    {
        if (Toggle(5, 0, 90, ref HasWorms, "Worms"))
        {
            SlotRows(
                5,
                22,
                200,
                ref slotScroll,
                Slots,
                [new("Row", WormRows), new("Col", WormColumns), new("Shape", WormShapes, WormWidths)]
            );
            StripKey("worm");
            Label(250, 285, 200, "3 x 3 worm - 4 %");
            Label(250, 298, 200, "2 x 2 worm - 2 %");
        }

        if (Press(320, 2, 60, "check"))
            ShowLargeThings();
        Back(385, 2, "Back", EditorScreen.Bosses);
    }
}
