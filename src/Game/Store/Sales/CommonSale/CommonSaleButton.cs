using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's button for the sale to everybody. It is shown between two dates that the makers set, to players who have
/// not bought too often in such sales.
/// </summary>
public sealed class CommonSaleButton : Component
{
    /// <summary>Whoever has bought so often no longer sees the button.</summary>
    internal const int MaxPurchases = 6;

    public SceneObject? Button;

    /// <summary>Shows the button and begins the countdown, if the sale runs today for this player.</summary>
    public void Refresh()
    {
        var isOnMapOfEvent = UserProfile.PlayedEventName.Length > 0;
        if (isOnMapOfEvent)
            return;
        if (Settings.GetInt(CommonSale.CountKey) >= MaxPurchases)
        {
            Show(false);
            return;
        }

        // After the sale the button need not be hidden here: its clock has done so.
        if (TimeLeft() is not { } timeLeft)
            return;
        var wholeSeconds = Math.Floor(timeLeft.TotalSeconds);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(wholeSeconds));
        Show(true);
    }

    /// <summary>Also called by <see cref="CommonSaleClock"/>, which hides the button at the end.</summary>
    internal void Show(bool isShown) => Button.SetShown(isShown);

    /// <returns>Null if today is not between the two dates.</returns>
    private static TimeSpan? TimeLeft()
    {
        var config = FirebaseController.Instance.Config;
        // When the game starts there may be no dates yet. RemoteConfig calls Refresh when they come.
        if (config.CommonSaleStart.Length == 0 || config.CommonSaleEnd.Length == 0)
            return null;
        var now = Clock.TrustedUtcNow;
        var end = DateText.Read(config.CommonSaleEnd);
        var isRunning = now >= DateText.Read(config.CommonSaleStart) && now <= end;
        return isRunning ? end - now : null;
    }

    public void OnCommonSaleButtonPressed(Button button) => this.Tap(button, nameof(OpenSale));

    /// <summary>Opens the sale's window, unless the sale has ended since the tap.</summary>
    public void OpenSale()
    {
        if (CommonSaleClock.Instance.RemainingTime > 0)
            MapTaps.OpenWindow("CommonSaleShopScreen");
    }
}
