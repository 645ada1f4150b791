namespace Pelloria.Game;

/// <summary>How an attempt to buy something ends.</summary>
public enum PurchaseResult
{
    Bought,
    Cancelled,

    /// <summary>Somebody has bought the product on this device before, and it can be bought only once.</summary>
    Owned,

    /// <summary>
    /// The player has bought it, but the game hears of that only at its next start. Only testers can choose this.
    /// </summary>
    Later,
}
