using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of all windows that sell for money. They hear how purchases end, and report how long the player has looked at
/// them.
/// </summary>
public abstract class SellingScreen : Component, IWindow
{
    /// <summary>When the window was opened. Grows by the time that the player is away from the game.</summary>
    private float openedAt;

    /// <summary>When the player left the game with this window open. Null while they are there.</summary>
    private float? leftAt;

    protected bool IsOnTop => ScreenStack.Instance.PeekScreen() == Object;

    /// <summary>How long the player has looked at the window, in whole seconds.</summary>
    protected float SecondsSeen => MathF.Ceiling((leftAt ?? Clock.Real) - openedAt);

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        openedAt = Clock.Real;
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    protected override void OnPause(bool paused)
    {
        if (!paused && leftAt is { } left)
            openedAt += Clock.Real - left;
        leftAt = paused ? Clock.Real : null;
    }

    /// <summary>
    /// A purchase has ended. Every open window hears this, also those that have not sold the product.
    /// </summary>
    public abstract void OnPurchaseCompleted(string productId, bool hasSucceeded);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public virtual void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnLeft();

    /// <summary>The window has closed.</summary>
    protected virtual void OnLeft()
    {
        if (Constants.IsCloudEnabled)
            Report();
    }

    /// <summary>Reports to the makers what the player has done in this window.</summary>
    protected virtual void Report() { }

    /// <param name="place">From where the window was opened.</param>
    /// <param name="clicked">What the player wanted to buy, or has bought. Empty if nothing.</param>
    /// <param name="name">The window's name in reports.</param>
    protected void ReportVisit(string place, string clicked, string name)
    {
        var profile = UserProfile.Instance;
        CloudGateway.Instance.ReportShopVisit(place, SecondsSeen, clicked, profile.GetShopVisitsBeforePurchase(), name);
        if (clicked.Length > 0)
            profile.ResetShopVisitsBeforePurchase();
    }
}
