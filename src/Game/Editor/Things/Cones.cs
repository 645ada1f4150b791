using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Cones of ice cream in the level editor. They cover several cells.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    private protected const int ConeShapeCount = 4;

    public bool HasCones;
    public readonly List<string> ConeRows = ListOf(ConeSlots, NotSet);
    public readonly List<string> ConeColumns = ListOf(ConeSlots, NotSet);

    /// <summary>The number of each cone's shape, from 1 to <see cref="ConeShapeCount"/>.</summary>
    public readonly List<string> ConeShapes = ListOf(ConeSlots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="ConeShapes"/>. For a rectangle of an old
    /// file, its columns.
    /// </summary>
    public readonly List<string> ConeWidths = ListOf(ConeSlots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="ConeShapes"/>. It is saved as it was
    /// read.
    /// </summary>
    public readonly List<bool> HasConeShape = ListOf(ConeSlots, true);

    /// <summary>Which of the flavours of its shape a cone has.</summary>
    public readonly List<string> ConeVariations = ListOf(ConeSlots, NotSet);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Cones = new((EditorLevel level) => ref level.HasCones,
    [
        new("coneBlockX", level => level.ConeRows), new("coneBlockY", level => level.ConeColumns),
        new("coneSizeRow", level => level.ConeShapes, IsSize: true), new("coneSizeCol", level => level.ConeWidths, IsSize: true),
        new("coneVariationId", level => level.ConeVariations, IsSize: true),
    ], (level, slot) => CellShapes.ConeShape(Number(level.ConeShapes, slot)), level => level.HasConeShape, EditorLevel.ConeSlots);
}

public sealed partial class GameEditor
{
    private void ShowCone(int slot, Vector2 at)
    {
        var shape = Number(ConeShapes, slot);
        Stand("cone" + Cone.LookOf(shape, Number(ConeVariations, slot)), at, CellShapes.ConeShape(shape));
    }

    private void ConeWindow()
    {
        if (Toggle(5, 0, 90, ref HasCones, "Decorative"))
        {
            SlotRows(
                5,
                20,
                112,
                ref slotScroll,
                ConeSlots,
                [
                    new("Row", ConeRows),
                    new("Col", ConeColumns),
                    new("Shape", ConeShapes, ConeWidths),
                    new("ID", ConeVariations),
                ]
            );
            for (var shape = 1; shape <= ConeShapeCount; shape++)
            {
                Label(5, 140 + shape * 33, 50, $"shape{shape}");
                for (var look = 1; look <= Cone.VariationsOf(shape); look++)
                    Picture(look * 60, 135 + shape * 33, $"Delicious{shape}_{look}", 40, 30);
            }

            for (var look = 1; look <= Cone.VariationsOf(2); look++)
                Label(look * 60, 150, 50, $"V_ID {look}");
        }

        Back(340, 295, "Back", EditorScreen.Objectives);
    }
}
