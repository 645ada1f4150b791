namespace Pelloria.Game;

/// <summary>Ice creams over several cells.</summary>
public abstract partial class EditorLevel
{
    public bool isCone;
    public readonly List<string> coneX = Of(ConeSlots, "-1"), coneY = Of(ConeSlots, "-1"), coneRow = Of(ConeSlots, "-1"), coneCol = Of(ConeSlots, "-1"),
        coneVariationId = Of(ConeSlots, "-1");
    public readonly List<bool> customCone = Of(ConeSlots, true);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Cones = new((EditorLevel level) => ref level.isCone,
    [
        new("coneBlockX", level => level.coneX), new("coneBlockY", level => level.coneY),
        new("coneSizeRow", level => level.coneRow, IsSize: true), new("coneSizeCol", level => level.coneCol, IsSize: true),
        new("coneVariationId", level => level.coneVariationId, IsSize: true),
    ], (level, slot) => CellShapes.ConeShape(Number(level.coneRow, slot)), level => level.customCone, EditorLevel.ConeSlots);
}

public sealed partial class GameEditor
{
    private void coneWindow()
    {
        if (Toggle(5, 0, 90, ref isCone, "Decorative"))
        {
            SlotRows(5, 20, 112, ref slotScroll, ConeSlots, [new("Row", coneX), new("Col", coneY), new("Shape", coneRow, coneCol), new("ID", coneVariationId)]);
            for (var shape = 1; shape <= 4; shape++)
            {
                Label(5, 140 + shape * 33, 50, $"shape{shape}");
                for (var look = 1; look <= ConeManager.VariationsOf(shape); look++) Picture(look * 60, 135 + shape * 33, $"Delicious{shape}_{look}", 40, 30);
            }

            for (var look = 1; look <= ConeManager.VariationsOf(2); look++) Label(look * 60, 150, 50, $"V_ID {look}");
        }

        Back(340, 295, "Back", EditorScreen.objectiveScreen);
    }
}
