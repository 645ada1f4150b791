using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Thanks the player for a purchase or for watching a clip. Coins and powers fly out of a gift. They are the player's
/// already, but the counter of coins leaves them out until they have landed: see <see cref="CoinLabel.CoinsInFlight"/>.
/// </summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    private const float FirstPause = 0.8f,
        PauseBetweenThings = 0.1f,
        FlightTime = 0.8f;

    /// <summary>
    /// So many coins are seen flying, or fewer if the player gets fewer. Each stands for its share: if the player gets
    /// 70 coins, the counter rises by 10 whenever one lands.
    /// </summary>
    private const int MostFlyingCoins = 7;

    /// <summary>The product that was bought; empty after a clip.</summary>
    private string productId = "";

    /// <summary>Where the coins land.</summary>
    public SceneObject? Purse;

    public TextView? HeaderText,
        GoodsText,
        ButtonText;

    /// <summary>The gift, with its parts "closed" and "open", and the coin that is copied.</summary>
    public SceneObject? Gift,
        Coin;

    /// <summary>Shown to players who have bought the game without advertising.</summary>
    public SceneObject? NoAdsSign;

    public string RewardSound = "",
        CoinCollectSound = "";

    int IWindow.Order => 6;

    internal static void Open(string productId = "")
    {
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.PurchaseSuccess);
        if (window == null)
            return;
        window.GetOrAdd<PurchaseSuccess>().productId = productId;
        window.AnchoredPosition3 = new Vector3(0, 0, -3000);
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("purchase_success");
        var product = PurchaseManager.Instance.FindProduct(productId);
        var coins = CoinLabel.CoinsInFlight;
        WriteThanks(product, coins);
        StartRoutine(StartRewardAnimation(ThingsOf(product, coins), coins));
    }

    private void WriteThanks(CatalogueProduct? product, int coins)
    {
        var isAdRemoval = productId == AdRemoval.Product;
        if (HeaderText != null)
            HeaderText.SetTextById(product is null ? "txt_congratulations" : "txt_thank_you");
        if (ButtonText != null)
            ButtonText.SetTextById(product is null ? "txt_great" : "ok");
        if (GoodsText != null)
            GoodsText.Text = product is null || isAdRemoval ? Got(coins) : ProductTexts.Describe(product);
        if (NoAdsSign != null)
            NoAdsSign.SetActive(isAdRemoval);
    }

    /// <summary>
    /// Names of the pictures that fly out of the gift: coins first, then a picture for each kind of power.
    /// </summary>
    private static List<string> ThingsOf(CatalogueProduct? product, int coins)
    {
        List<string> things = [.. Enumerable.Repeat(PurchaseReward.Coins, Math.Clamp(coins, 0, MostFlyingCoins))];
        if (product is { IsBundle: true })
            things.AddRange(
                product
                    .Rewards.Select(one => one.Kind)
                    .Where(kind => kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives))
            );
        return things;
    }

    /// <summary>If the player closes the window early, the counter shows all coins at once.</summary>
    protected override void OnDisable() => CoinLabel.CoinsInFlight = 0;

    /// <summary>"You got 60 coins", in the player's language.</summary>
    internal static string Got(int coins) =>
        LocaleManager.Instance.GetFormattedText(
            coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins",
            new TextPlaceholder("###", ProductTexts.FormatCount(coins))
        );

    private IEnumerator<Wait> StartRewardAnimation(List<string> things, int coins)
    {
        yield return Wait.Seconds(FirstPause);
        Object.PlaySound(RewardSound);
        if (Gift != null)
            OpenGift(Gift);
        var landedCoins = 0;
        foreach (var thing in things)
        {
            if (Coin == null || Purse == null)
                yield break;
            Fly(thing, Coin, Purse, () =>
            {
                if (thing == PurchaseReward.Coins)
                    CountLandedCoin(++landedCoins, coins);
            });
            yield return Wait.Seconds(PauseBetweenThings);
        }
    }

    /// <param name="landed">How many of the flying coins have landed.</param>
    /// <param name="coins">How many coins the player gets.</param>
    private void CountLandedCoin(int landed, int coins)
    {
        Object.PlaySound(CoinCollectSound);
        var flying = Math.Min(coins, MostFlyingCoins);
        CoinLabel.CoinsInFlight = coins - coins * landed / flying;
    }

    private static void OpenGift(SceneObject gift)
    {
        gift.ShowPart("closed", false);
        gift.ShowPart("open", true);
        Tween.RestartAll(gift, "Open");
    }

    /// <param name="picture">What the copy of the coin shows instead.</param>
    private static void Fly(string picture, SceneObject coin, SceneObject purse, Action landed)
    {
        var flying = coin.Copy(coin.Parent, active: true);
        flying.Require<ImageView>().Sprite = picture;
        var flight = flying.Add<RewardFlight>();
        flight.TimeToTravel = FlightTime;
        flight.StartAnimation(flying.Position, purse.Position);
        flying
            .DoScale(new Vector3(0.6f, 0.6f, 1), FlightTime)
            .SetEase(Ease.InQuad)
            .OnComplete(() =>
            {
                flying.SetActive(false);
                landed();
            });
    }

    public void OnOkPressed(Button button) => this.CloseWithTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
