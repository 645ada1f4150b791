using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of windows that sell a product for a limited time. They close after a purchase, and when the time is over.
/// </summary>
public abstract class SaleScreen : SellingScreen
{
    private sealed record Order(string Sku, float TappedAt);

    /// <summary>
    /// Seconds after the tap for which a purchase holds the window open, even if the sale is over. The time at the till
    /// does not count: the game stands still there.
    /// </summary>
    private const float PurchaseTimeout = PurchaseWait.Timeout;

    /// <summary>
    /// From where the window was opened, as reports name it: the map, if nobody says otherwise. Whoever opens the
    /// window sets this right after that, so OnEnable cannot read it yet.
    /// </summary>
    public string OpenedFrom = "Episode";

    public ProductView? View;

    public SceneObject? Frame;

    /// <summary>A product that brings only coins needs no cards for powers, so the frame is made this high.</summary>
    public float FrameHeightForCoins;

    /// <summary>What the player has bought in this window, as reports name it. Empty if nothing.</summary>
    protected string BoughtName = "";

    /// <summary>The purchase that the player has begun here, until it ends; null if there is none.</summary>
    private Order? order;

    /// <summary>The time is over: nothing can be bought any more, and the window closes as soon as it can.</summary>
    private bool isOver;

    /// <summary>The store has not answered yet, and may still do so.</summary>
    private bool IsBuying => order is not null && Clock.GameTime < order.TappedAt + PurchaseTimeout;

    /// <summary>The window closes even if the store has refused the purchase.</summary>
    protected virtual bool ClosesAfterFailure => false;

    /// <summary>No other window lies over this one, so it may close by itself.</summary>
    protected virtual bool IsUncovered => IsOnTop;

    /// <summary>Shows the only product of a window.</summary>
    protected void Show(CatalogueProduct? product)
    {
        if (View == null || product is null)
            return;
        if (Frame != null && !product.IsBundle)
            Frame.Rect!.SetSize(Frame.Rect.Size with { Y = FrameHeightForCoins });
        View.Show(product);
    }

    public void OnBuyButtonPressed(Button button)
    {
        if (!isOver && this.Buy(button))
            order = new Order(button.Object.Require<StoreSku>().Sku, TappedAt: Clock.GameTime);
    }

    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        var isSoldHere = productId == order?.Sku;
        if (!isSoldHere)
            return;
        order = null;
        if (hasSucceeded)
            CloseAfterPurchase(productId);
        else
            ShowFailure();
    }

    private void CloseAfterPurchase(string boughtSku)
    {
        BoughtName = ProductCatalogue.Find(boughtSku)?.CloudName ?? "";
        OnBought(boughtSku);
        // A strip in another window is never on top, and goes on selling.
        if (IsOnTop)
            OnClose();
    }

    private void ShowFailure()
    {
        if (ClosesAfterFailure)
            OnClose();
        ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed");
    }

    /// <summary>Counts a purchase for this sale. The player has already got what they bought.</summary>
    protected virtual void OnBought(string sku) { }

    /// <summary>
    /// The time is over. The window waits for a purchase that is going on, and for windows that lie over it, and then
    /// closes.
    /// </summary>
    protected void EndSale()
    {
        if (isOver)
            return;
        isOver = true;
        StartRoutine(CloseWhenUncovered());
    }

    private IEnumerator<Wait> CloseWhenUncovered()
    {
        while (!IsUncovered || IsBuying)
            yield return Wait.Frame;
        OnClose();
    }
}
