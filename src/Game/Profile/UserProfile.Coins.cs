using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's coins: one balance, a copy of it in the file, and three totals that only the file holds. The totals
/// say how coins came and went; a spend takes from the one balance.
/// </summary>
public sealed partial class UserProfile
{
    public const string GoldElement = "Gold";
    public const string FreeGoldElement = "FreeGold";
    public const string SpentGoldElement = "SpentGold";
    public const string PurchasedGoldElement = "PurchasedGold";

    /// <summary>Kinds of grants; any other text changes only the balance.</summary>
    public const string FreeGoldType = "Free";

    public const string PurchasedGoldType = "Purchased";

    /// <summary>Seconds that the wait overlay stays when a spend asks for it.</summary>
    public static float DefaultThresoldTime = 10;

    private static int _CurrencyBalance;

    /// <summary>Purchases that wait for their confirmation, and those of them that are settled.</summary>
    public int totalRequests, requestCounter;

    /// <summary>The new balance.</summary>
    public static event Action<int>? OnCurrencyUpdated;

    public static int CurrencyBalance => _CurrencyBalance;

    public static int GetFreeGold() => GetTotal(FreeGoldElement);

    public static int GetSpentGold() => GetTotal(SpentGoldElement);

    public static int GetPurchasedGold() => GetTotal(PurchasedGoldElement);

    public static void SetFreeGold(int goldValue, bool doSaveXML) => SetTotal(FreeGoldElement, goldValue, doSaveXML);

    public static void SetSpentGold(int goldValue, bool doSaveXML) => SetTotal(SpentGoldElement, goldValue, doSaveXML);

    public static void SetPurchasedGold(int goldValue, bool doSaveXML) => SetTotal(PurchasedGoldElement, goldValue, doSaveXML);

    // The cloud's totals replace the device's.
    public static void ResetFreeGold(int goldValue, bool doSaveXML) => SetFreeGold(goldValue, doSaveXML);

    public static void ResetSpentGold(int goldValue, bool doSaveXML) => SetSpentGold(goldValue, doSaveXML);

    public static void ResetPurchasedGold(int goldValue, bool doSaveXML) => SetPurchasedGold(goldValue, doSaveXML);

    public static void AddCurrency(int currencyCount, bool shouldUpdateAWS = false, string? goldType = null, SkuData? skuData = null)
    {
        _CurrencyBalance += currencyCount;
        UpdateCurrencyBalance();
        if (goldType == PurchasedGoldType) SetPurchasedGold(GetPurchasedGold() + currencyCount, true);
        if (goldType == FreeGoldType)
        {
            SetFreeGold(GetFreeGold() + currencyCount, true);
            instance.UpdateFreeCoinsInLevel(currencyCount);
        }

        WriteBalance(true);
        Moments.CoinsChanged(new CoinChange(_CurrencyBalance, currencyCount, goldType));
    }

    /// <returns>False, with nothing changed, if the player has too few coins.</returns>
    public static bool DeductCurrency(int currencyCount, bool shouldUpdateAWS = false, bool enableLoading = false)
    {
        if (_CurrencyBalance < currencyCount) return false;
        _CurrencyBalance -= currencyCount;
        UpdateCurrencyBalance();
        if (WriteBalance(true)) SetSpentGold(GetSpentGold() + currencyCount, true);
        Moments.CoinsChanged(new CoinChange(_CurrencyBalance, -currencyCount, null));
        if (!Constants.AWSSync || !shouldUpdateAWS) return true;
        if (enableLoading) DataBaseManager.instance.EnableCommonSync(nameof(DataBaseManager.UpdateUserProfileData), true, DefaultThresoldTime);
        DataBaseManager.instance.UpdateUserProfileData(shouldUpdateRequest: true);
        return true;
    }

    /// <summary>Sets the balance outright, as the cloud knows it.</summary>
    public static void ResetCurrency(int currencyCount, bool doSaveXML)
    {
        _CurrencyBalance = currencyCount;
        UpdateCurrencyBalance();
        WriteBalance(doSaveXML);
    }

    /// <summary>Makes the labels show the balance again.</summary>
    public static void UpdateCurrencyBalance() => Listeners.Call(OnCurrencyUpdated, _CurrencyBalance);

    /// <summary>Notes free coins on the newest level.</summary>
    public void UpdateFreeCoinsInLevel(int updatedCount)
    {
        if (GetLevelData(_lastUnlokedLevel, "") is not { } record) return;
        record.FreeCoins += updatedCount;
        UpdateLevelData(record, true, "");
    }

    /// <summary>
    /// Bought coins that nobody has confirmed in time go back, and the player can write to support. For stores that ask for it;
    /// ours confirms a purchase before it grants anything.
    /// </summary>
    public IEnumerator<Wait> StartThresholdTimerForAddGolds(SkuData skuData)
    {
        yield return Wait.Seconds(DefaultThresoldTime);
        if (requestCounter != totalRequests) yield break;
        requestCounter++;
        DataBaseManager.instance.DisableCommonSync(nameof(InAppDataManager.PurchaseProduct), false);
        if (skuData.purchaserewardsdata.Find(reward => reward.rewardtype == PurchaseRewards.Coins) is { } coins) DeductCurrency(coins.rewardvalue, enableLoading: true);
        var window = StackManager.instance.SpawnUIScreen("IAPSupportScreen");
        if (window != null) window.GetOrAdd<IAPSupportScreen>().skuData = skuData;
    }

    private static bool WriteBalance(bool save)
    {
        if (instance.xdoc_userData?.Root?.Element(GoldElement) is not { } gold) return false;
        gold.SetAttributeValue("value", _CurrencyBalance);
        if (save) instance.SaveUserFile();
        return true;
    }

    private static int GetTotal(string element) => instance.xdoc_userData?.Root?.Element(element) is { } total ? Number(total, "value") : 0;

    private static void SetTotal(string element, int value, bool save)
    {
        if (instance.xdoc_userData?.Root is not { } root) return;
        Require(root, element).SetAttributeValue("value", value);
        if (save) instance.SaveUserFile();
    }
}
