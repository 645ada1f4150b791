namespace Pelloria.Game;

/// <summary>Loads the sounds of what lies on cells, such as stones and clouds, once a level has such a cell.</summary>
internal static class CellSounds
{
    /// <summary>The names of the sets, with the first and the last code of the cells that need them.</summary>
    private static readonly (int First, int Last, string Set)[] Sets =
    [
        (StoneCode.Two, CellCode.LastStone, "CakeDishSounds"),
        (StoneCode.VacantTwo, CellCode.LastVacantStone, "CakeDishSounds"),
        (CellCode.FirstLayerStack, CellCode.LastLayerStack, "4LayerSounds"),
        // Not for the higher ones, whose codes also stand for glass. Their sounds are loaded with the first hit.
        (CellCode.FirstHighLayerStack, CellCode.FirstHighLayerStack, "4LayerSounds"),
        (CellCode.TrayOrWeb, CellCode.TrayOrWeb, "EggTraySounds"),
        (CellCode.FirstCloud, CellCode.LastCloud, "3LayerSounds"),
        (CellCode.FrozenFruit, CellCode.FrozenFruit, "FrozenFruitSounds"),
    ];

    /// <param name="code">Of a cell that is laid out or covered: see <see cref="CellCode"/>.</param>
    internal static void LoadFor(int code, ThingSounds sounds)
    {
        foreach (var (first, last, set) in Sets)
            if (code >= first && code <= last)
                sounds.Load(set);
    }
}
