namespace Pelloria.Game;

/// <summary>Says in words what the code of a cell stands for: "Stone, 2 hits, 1 jelly".</summary>
public static class CellNames
{
    /// <summary>Kinds of cells by their first code. A name also holds for the codes up to the next one.</summary>
    private static readonly Dictionary<int, string> Kinds = new()
    {
        [CellCode.Hole] = "Gap: sweets fall through",
        [CellCode.Wall] = "Wall: nothing falls through",
        [CellCode.ChocolateFactory] = "Chocolate factory",
        [CellCode.FirstStone] = "Stone",
        [CellCode.FirstLayerStack] = "Layers",
        [CellCode.FirstSpreadJam] = "Spread jam",
        [CellCode.FirstVacantStone] = "Vacant stone",
        [CellCode.FirstHighLayerStack] = "Layers",
        [CellCode.FirstVacantSpreadJam] = "Vacant spread jam",
        [CellCode.FirstWired] = "Wired",
        [CellCode.StrongJelly] = "Strong jelly",
        [CellCode.Jelly] = "Jelly",
        [CellCode.VacantStrongJelly] = "Vacant strong jelly",
        [CellCode.VacantJelly] = "Vacant jelly",
        [CellCode.Plain] = "Plain",
        [CellCode.VacantPlain] = "Vacant plain",
        [CellCode.TrayOrWeb] = "Tray",
        [CellCode.FirstCloud] = "Cloud",
        [CellCode.FirstWafer] = "Three layer",
        [CellCode.FirstVacantWafer] = "Vacant three layer",
        [CellCode.StarExit] = "Star exit",
        [PaletteIds.Teleport] = "Teleport: two ends are a pair",
        [CellCode.FrozenFruit] = "Frozen fruit",
    };

    public static string Of(int code)
    {
        var firstOfKind = Kinds.Keys.Where(first => first <= code).Max();
        var name = Kinds[firstOfKind];
        if (CellCode.IsCloud(code))
            return $"{name} {code - CellCode.FirstCloud + 1}";
        if (CellCode.IsLayerStack(code))
            return $"{name}: {CellPictures.LayersOf(code)}";

        var look = CellLook.Of(code);
        if (look.Hits > 0)
            name += $", {look.Hits} {(look.Hits == 1 ? "hit" : "hits")}";
        // Cells that are nothing but jelly say it in their name.
        var coversJelly = look.Cover is not null || CellCode.IsSpreadJam(code);
        return coversJelly && look.JellyCount > 0 ? $"{name}, {look.JellyCount} jelly" : name;
    }
}
