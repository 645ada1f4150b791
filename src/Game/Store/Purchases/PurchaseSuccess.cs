using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Thanks the player for a purchase or for watching a clip. <see cref="FlyingRewards"/> shows what they have got.
/// </summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    /// <summary>How near the window lies: in front of the shop.</summary>
    private const float Depth = -3000;

    /// <summary>The product that was bought; empty after a clip.</summary>
    private string productId = "";

    /// <summary>How many coins the player has got.</summary>
    private int coins;

    public TextView? HeaderText,
        GoodsText,
        ButtonText;

    /// <summary>Shown to players who have bought the game without advertising.</summary>
    public SceneObject? NoAdsSign;

    public FlyingRewards? Rewards;

    /// <summary>Above 0, so that no ordinary window that opens later hides the thanks.</summary>
    int IWindow.Order => 6;

    internal static void OpenAfterClip(int coins) => Open(productId: "", coins);

    /// <param name="productId">The product that was bought.</param>
    /// <param name="coins">How many coins it has brought.</param>
    internal static void Open(string productId, int coins)
    {
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.PurchaseSuccess);
        if (window == null)
            return;
        window.AnchoredPosition3 = new Vector3(0, 0, Depth);
        var thanks = window.GetOrAdd<PurchaseSuccess>();
        thanks.productId = productId;
        thanks.coins = coins;
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("purchase_success");
        var product = ProductCatalogue.Find(productId);
        if (product is null)
            ThankForClip();
        else
            ThankForPurchase(product);
        if (Rewards != null)
            Rewards.Play(coins, PowersOf(product));
    }

    private void ThankForClip() => Write("txt_congratulations", ProductTexts.CoinsReceivedText(coins), "txt_great");

    private void ThankForPurchase(CatalogueProduct product)
    {
        var isAdRemoval = product.Sku == AdRemoval.Sku;
        // Beside the sign for no advertising, the text only has to tell of the coins that come with it.
        var goods = isAdRemoval ? ProductTexts.CoinsReceivedText(coins) : ProductTexts.Describe(product);
        Write("txt_thank_you", goods, "ok");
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

    public void OnOkPressed(Button button) => this.CloseWithTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
