using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Popsicles.</summary>
public abstract partial class EditorLevel
{
    public bool iceCreamUsed;
    public readonly List<string> iceCreamX = Of(Slots, "-1"), iceCreamY = Of(Slots, "-1"), iceCreamShape = Of(Slots, "-1"), iceCreamCount = Of(Slots, "-1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Popsicles = new((EditorLevel level) => ref level.iceCreamUsed,
    [
        new("IceCreamBlockX", level => level.iceCreamX), new("IceCreamBlockY", level => level.iceCreamY),
        new("IceCreamShape", level => level.iceCreamShape), new("IceCreamBlockHealth", level => level.iceCreamCount),
    ], (level, slot) => Game.Popsicles.PopsicleShape(Number(level.iceCreamShape, slot)));
}

public sealed partial class GameEditor
{
    private void ShowPopsicle(int slot, Vector2 at)
    {
        var shape = Number(iceCreamShape, slot);
        var cells = Popsicles.PopsicleShape(shape);
        if (cells.Length == 0 || Stand("popsicle" + Popsicles.Sizes[(shape - 1) / Popsicles.Looks], at, cells) is not { } popsicle) return;
        var picture = popsicle.Require("root/popsicle");
        picture.Require<SpriteView>().Sprite = "pop_" + Text((shape - 1) % Popsicles.Looks + 1);
        picture.LocalScale = new Vector3(new Vector2(cells.Max(cell => Math.Max(cell.Row, cell.Column)) + 1) / 4, 1);
    }

    private void IceCreamWindow()
    {
        if (Toggle(5, 2, 80, ref iceCreamUsed, "Popsicle"))
            SlotRows(5, 25, 205, ref slotScroll, Slots, [new("Row", iceCreamX), new("Col", iceCreamY), new("Shape", iceCreamShape), new("Count", iceCreamCount)]);
        PictureStrip(258, Popsicles.Sizes.Length * Popsicles.Looks, shape => $"{shape} : {Popsicles.Sizes[(shape - 1) / Popsicles.Looks][..3]}",
            shape => $"pop_{(shape - 1) % Popsicles.Looks + 1}");
        Back(395, 2, "Back");
    }
}
