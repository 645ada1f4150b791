namespace Pelloria.Game;

/// <summary>Where new coins come from: that decides which <see cref="CoinTotal"/> counts them.</summary>
public enum CoinSource
{
    /// <summary>No total counts these coins. A player gets them back, for example, for what was not used.</summary>
    Other,

    /// <summary>Won, or given for nothing.</summary>
    Free,

    Purchased,
}
