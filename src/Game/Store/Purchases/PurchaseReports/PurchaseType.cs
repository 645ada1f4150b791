namespace Pelloria.Game;

/// <summary>
/// What the player has bought in a sale or an offer. The cloud counts purchases of coins alone and of bundles
/// separately.
/// </summary>
public enum PurchaseType
{
    None = 0,
    Coins = 1,
    Bundle = 2,
}
