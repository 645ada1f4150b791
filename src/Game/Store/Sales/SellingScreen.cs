using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What sells for money: it hears how purchases end, can be closed, and knows how long the player has looked at it.</summary>
public abstract class SellingScreen : Component, IWindow
{
    private float openedAt;
    private float? leftAt;

    protected bool IsOnTop => StackManager.instance.PeekScreen() == Object;

    /// <summary>Time away from the game does not count.</summary>
    protected float SecondsSeen => MathF.Ceiling((leftAt ?? Clock.Real) - openedAt);

    protected override void OnEnable()
    {
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
        openedAt = Clock.Real;
    }

    protected override void OnDisable() => InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;

    protected override void OnPause(bool paused)
    {
        if (!paused && leftAt is { } left) openedAt += Clock.Real - left;
        leftAt = paused ? Clock.Real : null;
    }

    /// <summary>Every open screen hears it.</summary>
    public abstract void OnPurchaseCompletedEvent(string ProductId, bool didSucceded);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public virtual void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed() => OnLeft();

    protected virtual void OnLeft()
    {
        if (Constants.AWSSync) Report();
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
        var profile = UserProfile.instance;
        DataBaseManager.instance.InsertUserShopDetails(place, SecondsSeen, clicked, profile.GetShopCountBeforePurchase(), name);
        if (clicked.Length > 0) profile.ResetShopCountOnPurchase();
    }
}
