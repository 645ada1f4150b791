namespace Pelloria.Game;

/// <summary>What a purchase was.</summary>
public enum PurchaseType
{
    None = 0,
    Coins = 1,
    Bundle = 2,
}
