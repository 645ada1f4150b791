namespace Pelloria.Game;

/// <summary>How many of one power, such as the hammer, the player has.</summary>
public sealed class PowerStock(int id, int count, string label)
{
    /// <summary>One of <see cref="PowerIds"/>.</summary>
    public int Id { get; } = id;

    /// <summary>Changed by <see cref="OwnedPowers.SetCount"/>, which also saves it.</summary>
    public int Count { get; internal set; } = count;

    /// <summary>
    /// A name for people who read the file. Some are older than their power, and mislead: the game goes by the id.
    /// </summary>
    public string Label { get; } = label;
}
