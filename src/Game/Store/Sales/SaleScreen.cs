using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells something for a short while. It closes after the purchase, and when the time is over.</summary>
public abstract class SaleScreen : SellingScreen
{
    /// <summary>Seconds for which a purchase may hold it open after its time.</summary>
    private const float LongestPurchase = 30;

    /// <summary>Where it was opened from. Whoever opens it says so.</summary>
    public string lastScreen = "";

    public ProductView? view;

    /// <summary>The frame, and how high it is without cards for powers.</summary>
    public SceneObject? frame;

    public float heightOfCoins;

    /// <summary>What was bought here, as reports name it.</summary>
    protected string boughtType = "";

    private string asked = "";
    private float askedAt;
    private bool isOver;

    protected string OpenedFrom => lastScreen.Length > 0 ? lastScreen : "Episode";

    protected virtual bool ClosesAfterFailure => false;

    /// <summary>Nothing that concerns the player lies over it.</summary>
    protected virtual bool IsUncovered => IsOnTop;

    protected void Show(SkuData? product)
    {
        if (view == null || product is null) return;
        if (frame != null && !product.IsBundle) frame.Rect!.SetSize(frame.Rect.Size with { Y = heightOfCoins });
        view.Show(product);
    }

    protected static void Show(ProductView? place, SkuData? product)
    {
        if (place != null && product is not null) place.Show(product);
    }

    public void OnBuyButtonPressed(Button button)
    {
        if (!isOver && this.Buy(button)) (asked, askedAt) = (button.Object.Require<StoreSKU>().sku, Clock.Real);
    }

    public override void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        InputController.instance.EnableInput();
        if (ProductId != asked) return;
        asked = "";
        if (!didSucceded)
        {
            if (ClosesAfterFailure) OnClose();
            StackManager.instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
            return;
        }

        boughtType = InAppDataManager.Instance.GetSkuDataForKey(ProductId)?.inappdescription ?? "";
        OnBought(ProductId);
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
