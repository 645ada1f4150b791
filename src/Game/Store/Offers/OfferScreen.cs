using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window on the map that sells the offer that is made to this player alone. It opens by itself only a few times in
/// a session.
/// </summary>
public sealed class OfferScreen() : OfferSale(OfferPlace.OfferPopup)
{
    public TextView? TitleText;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (TitleText != null)
            TitleText.Text = Offer.Goods.LocalTitle;
    }

    protected override void OnStart()
    {
        base.OnStart();
        OfferPopups.CountPopup();
    }
}
