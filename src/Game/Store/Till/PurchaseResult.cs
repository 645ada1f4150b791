namespace Pelloria.Game;

/// <summary>How an attempt to buy something ends.</summary>
public enum PurchaseResult
{
    Bought,
    Cancelled,

    /// <summary>The player has bought the product before, and it can be bought only once.</summary>
    Owned,

    /// <summary>The player has bought it, but the game hears of that only at its next start.</summary>
    Later,
}
