namespace Pelloria.Game;

/// <summary>Where the player has seen an offer.</summary>
public enum OfferPlace
{
    OfferPopup = 1,
    LevelCompleteBanner = 2,
    LevelFailBanner = 3,
    ShopScreen = 4,
}
