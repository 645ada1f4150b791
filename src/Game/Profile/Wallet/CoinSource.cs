namespace Pelloria.Game;

/// <summary>Where new coins come from: that decides which <see cref="CoinTotal"/> counts them.</summary>
public enum CoinSource
{
    /// <summary>The price of a boost that the player gives back. No total counts these coins.</summary>
    Other,

    /// <summary>Won, or given for nothing.</summary>
    Free,

    Purchased,
}
