namespace Pelloria.Game;

/// <summary>
/// A plate with jams, which lies over four cells (<see cref="JamSlices"/>). It knows which jams are left.
/// </summary>
/// <param name="cells">The first of them carries the figure of the plate.</param>
/// <param name="colours">Of its jams.</param>
public sealed class JamPlate(List<Cell> cells, List<int> colours)
{
    /// <summary>Most jams that a plate holds: jamSliceObject.tpl has as many.</summary>
    public const int Slots = 5;

    /// <summary>Places in <see cref="Colours"/> of the jams that have been taken.</summary>
    private readonly HashSet<int> emptySlots = [];

    public List<Cell> Cells { get; } = cells;

    public List<int> Colours { get; } = colours;

    public bool IsEmpty => emptySlots.Count == Colours.Count;

    public void RemoveJam(int slot) => emptySlots.Add(slot);

    /// <param name="colour">0 is any.</param>
    /// <returns>The first slot that still holds this jam; null if there is none.</returns>
    public int? FindJam(int colour)
    {
        for (var slot = 0; slot < Colours.Count; slot++)
        {
            var isWanted = colour == 0 || colour == Colours[slot];
            if (isWanted && !emptySlots.Contains(slot))
                return slot;
        }

        return null;
    }
}
