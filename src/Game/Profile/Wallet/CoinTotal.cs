namespace Pelloria.Game;

/// <summary>
/// Counts in the player's file how many coins they have ever bought, got for nothing, or spent. What the player has now
/// is <see cref="Wallet.Balance"/>.
/// </summary>
public sealed class CoinTotal
{
    public static readonly CoinTotal Free = new("FreeGold");
    public static readonly CoinTotal Spent = new("SpentGold");
    public static readonly CoinTotal Purchased = new("PurchasedGold");

    private CoinTotal(string element) => Element = element;

    /// <summary>The name of its element in the player's file.</summary>
    internal string Element { get; }

    public int Count
    {
        get
        {
            var count = UserProfile.Instance.Files.User.Root?.Element(Element)?.Attribute("value");
            return count?.Value.ToIntOrDefault(0) ?? 0;
        }
    }

    public void Add(int coins)
    {
        Set(Count + coins);
        UserProfile.Instance.Files.User.Save();
    }

    /// <summary>Changes the total, and leaves it to the caller to save the file.</summary>
    internal void Set(int count)
    {
        var file = UserProfile.Instance.Files.User;
        if (file.Root is not null)
            file.Require(Element).SetAttributeValue("value", count);
    }
}
