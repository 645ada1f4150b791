using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What sells for money: it hears how purchases end, can be closed, and knows how long the player has looked at it.</summary>
public abstract class SellingScreen : Component, IWindow
{
    private float openedAt;
    private float? leftAt;

    protected bool IsOnTop => ScreenStack.Instance.PeekScreen() == Object;

    /// <summary>Time away from the game does not count.</summary>
    protected float SecondsSeen => MathF.Ceiling((leftAt ?? Clock.Real) - openedAt);

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        openedAt = Clock.Real;
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    protected override void OnPause(bool paused)
    {
        if (!paused && leftAt is { } left) openedAt += Clock.Real - left;
        leftAt = paused ? Clock.Real : null;
    }

    /// <summary>Every open screen hears it.</summary>
    public abstract void OnPurchaseCompleted(string productId, bool hasSucceeded);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public virtual void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => OnLeft();

    protected virtual void OnLeft()
    {
        if (Constants.IsCloudEnabled) Report();
    }

    /// <summary>The player has left: what they did is told, if they have agreed to that.</summary>
    protected virtual void Report()
    {
    }

    /// <param name="place">Where it was opened from.</param>
    /// <param name="clicked">What the player wanted to buy, or has bought.</param>
    /// <param name="name">What this window is called in the reports.</param>
    protected void ReportVisit(string place, string clicked, string name)
    {
        var profile = UserProfile.Instance;
        CloudGateway.Instance.ReportShopVisit(place, SecondsSeen, clicked, profile.GetShopVisitsBeforePurchase(), name);
        if (clicked.Length > 0) profile.ResetShopVisitsBeforePurchase();
    }
}
