using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives, takes and counts the player's coins. There is one balance. The file also holds three totals, which only say
/// how many coins were bought, given for nothing, and spent.
/// </summary>
public sealed partial class UserProfile
{
    public const string CoinsElement = "Gold";
    public const string FreeCoinsElement = "FreeGold";
    public const string SpentCoinsElement = "SpentGold";
    public const string PurchasedCoinsElement = "PurchasedGold";

    /// <summary>
    /// Where new coins come from, for <see cref="AddCoins"/>. Any other source changes the balance, but no total.
    /// </summary>
    public const string FreeCoinsSource = "Free";

    public const string PurchasedCoinsSource = "Purchased";

    /// <summary>Seconds that the player waits for an answer, such as that of the store or the cloud.</summary>
    public const float ConfirmationTimeout = 10;

    /// <summary>Raised with the new balance, and whenever labels are to show it again.</summary>
    public static event Action<int>? OnCoinsChanged;

    public static int CoinBalance { get; private set; }

    public static int GetFreeCoins() => GetTotal(FreeCoinsElement);

    public static int GetSpentCoins() => GetTotal(SpentCoinsElement);

    public static int GetPurchasedCoins() => GetTotal(PurchasedCoinsElement);

    public static void SetFreeCoins(int total, bool savesNow) => SetTotal(FreeCoinsElement, total, savesNow);

    public static void SetSpentCoins(int total, bool savesNow) => SetTotal(SpentCoinsElement, total, savesNow);

    public static void SetPurchasedCoins(int total, bool savesNow) => SetTotal(PurchasedCoinsElement, total, savesNow);

    public static void AddCoins(int count, string? source = null)
    {
        CoinBalance += count;
        ShowCoinBalance();
        if (source == PurchasedCoinsSource)
            SetPurchasedCoins(GetPurchasedCoins() + count, savesNow: true);
        if (source == FreeCoinsSource)
        {
            SetFreeCoins(GetFreeCoins() + count, savesNow: true);
            Instance.CountFreeCoins(count);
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
            SetSpentCoins(GetSpentCoins() + count, savesNow: true);
        Moments.CoinsChanged(new CoinChange(CoinBalance, -count, null));
        if (Constants.IsCloudEnabled && updatesCloud)
            CloudGateway.Instance.UpdateProfile(endsWait: true);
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

    /// <summary>Notes free coins in the record of the newest level.</summary>
    public void CountFreeCoins(int count)
    {
        if (NewestRecord is not { } record)
            return;
        record.FreeCoins += count;
        UpdateLevelRecord(record);
    }

    /// <summary>
    /// Bought coins that nobody has confirmed in time go back, and the player can write to support. For stores that ask
    /// for it; ours confirms a purchase before it grants anything.
    /// </summary>
    public IEnumerator<Wait> TakeBackUnconfirmedCoins(CatalogueProduct product, Func<bool> isConfirmed)
    {
        yield return Wait.Seconds(ConfirmationTimeout);
        if (isConfirmed())
            yield break;
        CloudGateway.Instance.EndWait(nameof(PurchaseManager.PurchaseProduct));
        if (product.Rewards.Find(reward => reward.Kind == PurchaseReward.Coins) is { } coins)
            SpendCoins(coins.Count);
        PurchaseSupportScreen.Open(product);
    }

    /// <returns>False if the player's file has no place for it.</returns>
    private static bool WriteBalance(bool savesNow)
    {
        if (Instance.UserDocument?.Root?.Element(CoinsElement) is not { } gold)
            return false;
        gold.SetAttributeValue("value", CoinBalance);
        if (savesNow)
            Instance.SaveUserFile();
        return true;
    }

    private static int GetTotal(string element) =>
        Instance.UserDocument?.Root?.Element(element) is { } total ? Number(total, "value") : 0;

    private static void SetTotal(string element, int value, bool savesNow)
    {
        if (Instance.UserDocument?.Root is not { } root)
            return;
        Require(root, element).SetAttributeValue("value", value);
        if (savesNow)
            Instance.SaveUserFile();
    }
}
