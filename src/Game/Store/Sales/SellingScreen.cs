using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the shop, and of the windows that sell for a limited time. They hear how purchases end, and most of them
/// report how long the player has looked at them.
/// </summary>
public abstract class SellingScreen : Component, IWindow
{
    private readonly ViewingTime viewingTime = new();

    protected bool IsOnTop => ScreenStack.Instance.PeekScreen() == Object;

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        viewingTime.Restart();
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    protected override void OnPause(bool paused)
    {
        if (paused)
            viewingTime.Pause();
        else
            viewingTime.Resume();
    }

    /// <summary>
    /// A purchase has ended. Every open window that sells something hears this, also those that have not sold the
    /// product.
    /// </summary>
    public abstract void OnPurchaseCompleted(string productId, bool hasSucceeded);

    // ---- Closing ----

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    /// <summary>Closes the window.</summary>
    public virtual void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnClosed();

    /// <summary>The window has closed, in whatever way.</summary>
    protected virtual void OnClosed()
    {
        if (GameSwitches.IsCloudEnabled)
            Report();
    }

    // ---- Reports to the makers ----

    /// <summary>Reports what the player has done in this window. Most windows call <see cref="ReportVisit"/>.</summary>
    protected virtual void Report() { }

    /// <param name="openedFrom">The place from which the window was opened.</param>
    /// <param name="products">What the player wanted to buy, or has bought. Empty if nothing.</param>
    /// <param name="windowName">The name that this window has in reports.</param>
    protected void ReportVisit(string openedFrom, string products, string windowName)
    {
        var seconds = MathF.Ceiling(viewingTime.Seconds);
        var visitsSincePurchase = ShopCounts.VisitsSincePurchase;
        ShopVisitReport.Send(openedFrom, seconds, products, visitsSincePurchase, windowName);
        if (products.Length > 0)
            ShopCounts.ResetVisitsSincePurchase();
    }
}
