using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Popsicles in the level editor. They lie in ice over several cells.</summary>
public abstract partial class EditorLevel
{
    public bool HasPopsicles;
    public readonly List<string> PopsicleRows = ListOf(Slots, NotSet);
    public readonly List<string> PopsicleColumns = ListOf(Slots, NotSet);

    /// <summary>
    /// The number of a size and a look, from 1: first all looks of the first of <see cref="Popsicles.Sizes"/>, then
    /// those of the next.
    /// </summary>
    public readonly List<string> PopsicleShapes = ListOf(Slots, NotSet);

    /// <summary>Hits that the ice on each cell takes.</summary>
    public readonly List<string> PopsicleHealth = ListOf(Slots, NotSet);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Popsicles = new((EditorLevel level) => ref level.HasPopsicles,
    [
        new("IceCreamBlockX", level => level.PopsicleRows), new("IceCreamBlockY", level => level.PopsicleColumns),
        new("IceCreamShape", level => level.PopsicleShapes), new("IceCreamBlockHealth", level => level.PopsicleHealth),
    ], (level, slot) => Game.Popsicles.PopsicleShape(Number(level.PopsicleShapes, slot)));
}

public sealed partial class GameEditor
{
    private void ShowPopsicle(int slot, Vector2 at)
    {
        var shape = Number(PopsicleShapes, slot);
        var cells = Popsicles.PopsicleShape(shape);
        if (cells.Length == 0 || Stand("popsicle" + Popsicles.SizeOf(shape), at, cells) is not { } popsicle)
            return;
        var picture = popsicle.Require("root/popsicle");
        picture.Require<SpriteView>().Sprite = Popsicles.PictureOf(shape);
        // Drawn four cells long.
        picture.LocalScale = new Vector3(new Vector2(cells.Max(cell => Math.Max(cell.Row, cell.Column)) + 1) / 4, 1);
    }

    private void PopsicleWindow()
    {
        if (Toggle(5, 2, 80, ref HasPopsicles, "Popsicle"))
            SlotRows(
                5,
                25,
                205,
                ref slotScroll,
                Slots,
                [
                    new("Row", PopsicleRows),
                    new("Col", PopsicleColumns),
                    new("Shape", PopsicleShapes),
                    new("Count", PopsicleHealth),
                ]
            );
        PictureStrip(
            Popsicles.ShapeCount,
            shape => $"{shape} : {Popsicles.SizeOf(shape)[..3]}",
            Popsicles.PictureOf
        );
        Back(395, 2, "Back");
    }
}
