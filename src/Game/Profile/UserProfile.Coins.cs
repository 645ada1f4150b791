using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives and takes the player's coins. <see cref="CoinTotal"/> counts how many were bought, given for nothing, and
/// spent.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>
    /// Where new coins come from, for <see cref="AddCoins"/>. Any other source changes the balance, but no total.
    /// </summary>
    public const string FreeCoinsSource = "Free",
        PurchasedCoinsSource = "Purchased";

    /// <summary>The element of the player's file with the balance.</summary>
    private const string CoinsElement = "Gold";

    /// <summary>Raised with the new balance, and whenever labels are to show it again.</summary>
    public static event Action<int>? OnCoinsChanged;

    public static int CoinBalance { get; private set; }

    public static void AddCoins(int count, string? source = null)
    {
        CoinBalance += count;
        ShowCoinBalance();
        if (source == PurchasedCoinsSource)
            CoinTotal.Purchased.Add(count);
        if (source == FreeCoinsSource)
        {
            CoinTotal.Free.Add(count);
            NewestLevelCounts.AddFreeCoins(count);
        }

        WriteBalance(savesNow: true);
        Moments.CoinsChanged(new CoinChange(CoinBalance, count, source));
    }

    /// <param name="updatesCloud">Sends the player's profile to the cloud, too.</param>
    /// <returns>False, with nothing changed, if the player has too few coins.</returns>
    public static bool SpendCoins(int count, bool updatesCloud = false)
    {
        if (CoinBalance < count)
            return false;
        CoinBalance -= count;
        ShowCoinBalance();
        if (WriteBalance(savesNow: true))
            CoinTotal.Spent.Add(count);
        Moments.CoinsChanged(new CoinChange(CoinBalance, -count, null));
        if (Constants.IsCloudEnabled && updatesCloud)
            ProfileUpload.Update(endsWait: true);
        return true;
    }

    /// <summary>Replaces the balance by the one that the cloud knows.</summary>
    public static void SetCoins(int balance, bool savesNow)
    {
        CoinBalance = balance;
        ShowCoinBalance();
        WriteBalance(savesNow);
    }

    /// <summary>Makes the labels show the balance again.</summary>
    public static void ShowCoinBalance() => Listeners.Call(OnCoinsChanged, CoinBalance);

    private static void LoadBalance(XElement root)
    {
        if (root.Element(CoinsElement) is { } gold)
            CoinBalance = gold.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
        ShowCoinBalance();
    }

    /// <returns>False if the player's file has no place for it.</returns>
    private static bool WriteBalance(bool savesNow)
    {
        var file = Instance.UserFile;
        if (file.Root?.Element(CoinsElement) is not { } gold)
            return false;
        gold.SetAttributeValue("value", CoinBalance);
        if (savesNow)
            file.Save();
        return true;
    }
}
