using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window of an offer.</summary>
public sealed class OfferScreen : Component
{
    public string lastScreen = "";
    public bool isPopupClicked;
}
