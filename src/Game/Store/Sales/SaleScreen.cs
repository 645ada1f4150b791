using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells something for a short while. It closes after the purchase, and when the time is over.</summary>
public abstract class SaleScreen : SellingScreen
{
    /// <summary>Seconds for which a purchase may hold it open after its time.</summary>
    private const float LongestPurchase = 30;

    /// <summary>Where it was opened from. Whoever opens it says so.</summary>
    public string LastScreen = "";

    public ProductView? View;

    /// <summary>The frame, and how high it is without cards for powers.</summary>
    public SceneObject? Frame;

    public float FrameHeightForCoins;

    /// <summary>What was bought here, as reports name it.</summary>
    protected string BoughtType = "";

    private string asked = "";
    private float askedAt;
    private bool isOver;

    protected string OpenedFrom => LastScreen.Length > 0 ? LastScreen : "Episode";

    protected virtual bool ClosesAfterFailure => false;

    /// <summary>Nothing that concerns the player lies over it.</summary>
    protected virtual bool IsUncovered => IsOnTop;

    protected void Show(CatalogueProduct? product)
    {
        if (View == null || product is null) return;
        if (Frame != null && !product.IsBundle) Frame.Rect!.SetSize(Frame.Rect.Size with { Y = FrameHeightForCoins });
        View.Show(product);
    }

    protected static void Show(ProductView? place, CatalogueProduct? product)
    {
        if (place != null && product is not null) place.Show(product);
    }

    public void OnBuyButtonPressed(Button button)
    {
        if (!isOver && this.Buy(button)) (asked, askedAt) = (button.Object.Require<StoreSku>().Sku, Clock.Real);
    }

    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        InputController.Instance.EnableInput();
        if (productId != asked) return;
        asked = "";
        if (!hasSucceeded)
        {
            if (ClosesAfterFailure) OnClose();
            ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
            return;
        }

        BoughtType = PurchaseManager.Instance.FindProduct(productId)?.Description ?? "";
        OnBought(productId);
        if (IsOnTop) OnClose();
    }

    /// <summary>The player has it already: this is for counting.</summary>
    protected virtual void OnBought(string sku)
    {
    }

    /// <summary>The time is over. What is being bought, or lies over it, comes first.</summary>
    protected void End()
    {
        if (isOver) return;
        isOver = true;
        StartRoutine(CloseWhenUncovered());
    }

    private IEnumerator<Wait> CloseWhenUncovered()
    {
        while (!IsUncovered || (asked.Length > 0 && Clock.Real < askedAt + LongestPurchase)) yield return Wait.Frame;
        OnClose();
    }
}
