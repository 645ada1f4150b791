/*
 * Keeps three flags that other code can read and set through the singleton.
 */
namespace Pelloria.Game;

/// <summary>The offer for new players.</summary>
public sealed class StartupOfferController : Singleton<StartupOfferController>
{
    public bool doShowPopup, isStartupOfferAvailable, doShowOnEpisodeScreen;

    public void CheckforStartupOffer()
    {
    }
}
