using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives and takes the player's coins. <see cref="CoinTotal"/> counts how many were bought, given for nothing, and
/// spent.
/// </summary>
public static class Wallet
{
    /// <summary>The element of the player's file with the balance.</summary>
    private const string Element = "Gold";

    /// <summary>Raised with the new balance, and whenever labels are to show it again.</summary>
    public static event Action<int>? OnChanged;

    public static int Balance { get; private set; }

    public static void Add(int count, CoinSource source = CoinSource.Other)
    {
        Balance += count;
        ShowBalance();
        if (source == CoinSource.Purchased)
            CoinTotal.Purchased.Add(count);
        if (source == CoinSource.Free)
        {
            CoinTotal.Free.Add(count);
            NewestLevelCounts.AddFreeCoins(count);
        }

        Write(savesNow: true);
        GameEvents.CoinsChanged(new CoinChange(Balance, count, source));
    }

    /// <param name="updatesCloud">Sends the player's profile to the cloud, too.</param>
    /// <returns>False, with nothing changed, if the player has too few coins.</returns>
    public static bool Spend(int count, bool updatesCloud = false)
    {
        if (Balance < count)
            return false;
        Balance -= count;
        ShowBalance();
        if (Write(savesNow: true))
            CoinTotal.Spent.Add(count);
        GameEvents.CoinsChanged(new CoinChange(Balance, -count, Source: null));
        if (GameSwitches.IsCloudEnabled && updatesCloud)
            ProfileUpload.Update();
        return true;
    }

    /// <summary>Gives back coins that were spent, as if that had never happened.</summary>
    internal static void Refund(int count)
    {
        CoinTotal.Spent.Set(CoinTotal.Spent.Count - count);
        // This also saves the file. The source is neither a purchase nor a gift, whose totals stay as they are.
        Add(count, CoinSource.Other);
    }

    /// <summary>Replaces the balance by the one that the cloud knows.</summary>
    public static void SetBalance(int balance, bool savesNow)
    {
        Balance = balance;
        ShowBalance();
        Write(savesNow);
    }

    /// <summary>Makes the labels show the balance again.</summary>
    public static void ShowBalance() => Listeners.Call(OnChanged, Balance);

    /// <param name="root">Of the player's file.</param>
    internal static void Load(XElement root)
    {
        if (root.Element(Element) is { } gold)
            Balance = gold.Attribute("value")?.Value.ToIntOrDefault(0) ?? 0;
        ShowBalance();
    }

    /// <returns>False if the player's file has no place for it.</returns>
    private static bool Write(bool savesNow)
    {
        var file = UserProfile.Instance.Files.User;
        if (file.Root?.Element(Element) is not { } gold)
            return false;
        gold.SetAttributeValue("value", Balance);
        if (savesNow)
            file.Save();
        return true;
    }
}
