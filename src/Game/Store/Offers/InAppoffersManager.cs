using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Offers that the server makes to single players.</summary>
public sealed class InAppoffersManager : Singleton<InAppoffersManager>
{
    public static event Action<bool, int>? InAppOfferStatus;

    public void TellStatus(bool isOn, int offer) => Listeners.Call(InAppOfferStatus, isOn, offer);

    public void IsOfferActive()
    {
    }
}
