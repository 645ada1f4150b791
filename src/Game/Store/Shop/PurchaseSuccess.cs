using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Thanks the player for a purchase or for watching a clip. <see cref="FlyingRewards"/> shows what they have got.
/// </summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    private const float Depth = -3000;

    /// <summary>The product that was bought; empty after a clip.</summary>
    private string productId = "";

    public TextView? HeaderText,
        GoodsText,
        ButtonText;

    /// <summary>Shown to players who have bought the game without advertising.</summary>
    public SceneObject? NoAdsSign;

    public FlyingRewards? Rewards;

    int IWindow.Order => 6;

    internal static void Open(string productId = "")
    {
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.PurchaseSuccess);
        if (window == null)
            return;
        window.GetOrAdd<PurchaseSuccess>().productId = productId;
        window.AnchoredPosition3 = new Vector3(0, 0, Depth);
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("purchase_success");
        var coins = CoinLabel.CoinsInFlight;
        var product = ProductCatalogue.Find(productId);
        if (product is null)
            ThankForClip(coins);
        else
            ThankForPurchase(product, coins);
        if (Rewards != null)
            Rewards.Begin(coins, PowersOf(product));
    }

    private void ThankForClip(int coins) => Write("txt_congratulations", Got(coins), "txt_great");

    private void ThankForPurchase(CatalogueProduct product, int coins)
    {
        var isAdRemoval = product.Sku == AdRemoval.Product;
        Write("txt_thank_you", isAdRemoval ? Got(coins) : ProductTexts.Describe(product), "ok");
        if (NoAdsSign != null)
            NoAdsSign.SetActive(isAdRemoval);
    }

    private void Write(string headerId, string goods, string buttonId)
    {
        if (HeaderText != null)
            HeaderText.SetTextById(headerId);
        if (GoodsText != null)
            GoodsText.Text = goods;
        if (ButtonText != null)
            ButtonText.SetTextById(buttonId);
    }

    /// <summary>The kinds of powers in a bundle, which are also the names of their pictures.</summary>
    private static IEnumerable<string> PowersOf(CatalogueProduct? product)
    {
        if (product is not { IsBundle: true })
            return [];
        var kinds = product.Rewards.Select(reward => reward.Kind);
        return kinds.Where(kind => kind is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives));
    }

    /// <summary>"You got 60 coins", in the player's language.</summary>
    internal static string Got(int coins) =>
        LocaleManager.Instance.GetFormattedText(
            coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins",
            new TextPlaceholder("###", ProductTexts.FormatCount(coins))
        );

    public void OnOkPressed(Button button) => this.CloseWithTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
