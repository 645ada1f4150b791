using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's coins: one balance, a copy of it in the file, and three totals that only the file holds. The totals
/// say how coins came and went; a spend takes from the one balance.
/// </summary>
public sealed partial class UserProfile
{
    public const string CoinsElement = "Gold";
    public const string FreeCoinsElement = "FreeGold";
    public const string SpentCoinsElement = "SpentGold";
    public const string PurchasedCoinsElement = "PurchasedGold";

    /// <summary>Kinds of grants; any other text changes only the balance.</summary>
    public const string FreeCoinsSource = "Free";

    public const string PurchasedCoinsSource = "Purchased";

    /// <summary>Seconds that the wait overlay stays when a spend asks for it.</summary>
    public const float ConfirmationTimeout = 10;

    private static int coinBalance;

    /// <summary>The new balance.</summary>
    public static event Action<int>? OnCoinsChanged;

    public static int CoinBalance => coinBalance;

    public static int GetFreeCoins() => GetTotal(FreeCoinsElement);

    public static int GetSpentCoins() => GetTotal(SpentCoinsElement);

    public static int GetPurchasedCoins() => GetTotal(PurchasedCoinsElement);

    public static void SetFreeCoins(int total, bool savesNow) => SetTotal(FreeCoinsElement, total, savesNow);

    public static void SetSpentCoins(int total, bool savesNow) => SetTotal(SpentCoinsElement, total, savesNow);

    public static void SetPurchasedCoins(int total, bool savesNow) => SetTotal(PurchasedCoinsElement, total, savesNow);

    public static void AddCoins(int count, bool updatesCloud = false, string? source = null, CatalogueProduct? product = null)
    {
        coinBalance += count;
        ShowCoinBalance();
        if (source == PurchasedCoinsSource) SetPurchasedCoins(GetPurchasedCoins() + count, true);
        if (source == FreeCoinsSource)
        {
            SetFreeCoins(GetFreeCoins() + count, true);
            Instance.CountFreeCoins(count);
        }

        WriteBalance(true);
        Moments.CoinsChanged(new CoinChange(coinBalance, count, source));
    }

    /// <returns>False, with nothing changed, if the player has too few coins.</returns>
    public static bool SpendCoins(int count, bool updatesCloud = false, bool showsWait = false)
    {
        if (coinBalance < count) return false;
        coinBalance -= count;
        ShowCoinBalance();
        if (WriteBalance(true)) SetSpentCoins(GetSpentCoins() + count, true);
        Moments.CoinsChanged(new CoinChange(coinBalance, -count, null));
        if (!Constants.IsCloudEnabled || !updatesCloud) return true;
        if (showsWait) CloudGateway.Instance.BeginWait(nameof(CloudGateway.UpdateProfile), true, ConfirmationTimeout);
        CloudGateway.Instance.UpdateProfile(endsWait: true);
        return true;
    }

    /// <summary>Sets the balance outright, as the cloud knows it.</summary>
    public static void SetCoins(int balance, bool savesNow)
    {
        coinBalance = balance;
        ShowCoinBalance();
        WriteBalance(savesNow);
    }

    /// <summary>Makes the labels show the balance again.</summary>
    public static void ShowCoinBalance() => Listeners.Call(OnCoinsChanged, coinBalance);

    /// <summary>Notes free coins on the newest level.</summary>
    public void CountFreeCoins(int count)
    {
        if (GetLevelRecord(lastUnlockedLevel, "") is not { } record) return;
        record.FreeCoins += count;
        UpdateLevelRecord(record, true, "");
    }

    /// <summary>
    /// Bought coins that nobody has confirmed in time go back, and the player can write to support. For stores that ask for it;
    /// ours confirms a purchase before it grants anything.
    /// </summary>
    public IEnumerator<Wait> TakeBackUnconfirmedCoins(CatalogueProduct product, Func<bool> isConfirmed)
    {
        yield return Wait.Seconds(ConfirmationTimeout);
        if (isConfirmed()) yield break;
        CloudGateway.Instance.EndWait(nameof(PurchaseManager.PurchaseProduct), false);
        if (product.Rewards.Find(reward => reward.Kind == PurchaseReward.Coins) is { } coins) SpendCoins(coins.Count, showsWait: true);
        PurchaseSupportScreen.Open(product);
    }

    private static bool WriteBalance(bool save)
    {
        if (Instance.UserDocument?.Root?.Element(CoinsElement) is not { } gold) return false;
        gold.SetAttributeValue("value", coinBalance);
        if (save) Instance.SaveUserFile();
        return true;
    }

    private static int GetTotal(string element) => Instance.UserDocument?.Root?.Element(element) is { } total ? Number(total, "value") : 0;

    private static void SetTotal(string element, int value, bool save)
    {
        if (Instance.UserDocument?.Root is not { } root) return;
        Require(root, element).SetAttributeValue("value", value);
        if (save) Instance.SaveUserFile();
    }
}
