namespace Pelloria.Game;

/// <summary>Where new coins come from: that decides which <see cref="CoinTotal"/> counts them.</summary>
public enum CoinSource
{
    /// <summary>No total counts them, such as coins that a player gets back for what they have not used.</summary>
    Other,

    /// <summary>Won, or given for nothing.</summary>
    Free,

    Purchased,
}
