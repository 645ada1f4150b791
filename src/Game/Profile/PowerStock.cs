namespace Pelloria.Game;

/// <summary>How many of one power, such as the hammer, the player has.</summary>
public sealed class PowerStock(int powerId, int powerCount, string powerDesc)
{
    /// <summary>One of <see cref="PowerIds"/>.</summary>
    public int Id { get; set; } = powerId;

    public int Count { get; set; } = powerCount;

    /// <summary>A name for people who read the file. Old files have misleading ones: the game goes by the id.</summary>
    public string Label { get; set; } = powerDesc;
}
