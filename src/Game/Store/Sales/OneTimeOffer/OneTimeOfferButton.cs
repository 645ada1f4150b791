using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map's button for the one-time offer. The developer panel shows it; <see cref="OneTimeOfferTimeLabel"/> hides it
/// at the end of the offer.
/// </summary>
public sealed class OneTimeOfferButton : Component
{
    public void OnSaleButtonPressed(Button button) => this.Tap(button, nameof(OpenOffer));

    /// <summary>Opens the offer's window, unless the offer has ended since the tap.</summary>
    public void OpenOffer()
    {
        if (OneTimeOfferManager.Instance.IsRunning)
            MapTaps.OpenWindow("SuperSaleShopScreen");
    }
}
