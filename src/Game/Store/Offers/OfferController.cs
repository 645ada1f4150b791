using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers for a limited time.</summary>
public sealed class OfferController : Singleton<OfferController>
{
    public bool isOfferAvailable, isOfferCountDownStarted;

    /// <summary>The server's title, in English.</summary>
    public string OfferTitle = "";

    public int CurrentOfferShowCount, CurrentPurchaseCount, MaxOfferPopupShowCount = 2, MaxOfferPurchaseCount = 1;

    /// <summary>The offer, or the time until it, begins or is over.</summary>
    public static event Action? OnOfferStarted, OnOfferCompleted, OnOfferCountDownStarted, OnOfferCountDownCompleted;

    public void TellStart() => Listeners.Call(OnOfferStarted);

    public void TellEnd() => Listeners.Call(OnOfferCompleted);

    public void TellCountDownStart() => Listeners.Call(OnOfferCountDownStarted);

    public void TellCountDownEnd() => Listeners.Call(OnOfferCountDownCompleted);

    public void CheckOffers()
    {
    }

    /// <summary>A new session may see the offer again.</summary>
    public void ResetPopupShowCount()
    {
    }
}
