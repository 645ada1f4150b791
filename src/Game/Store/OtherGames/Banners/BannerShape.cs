namespace Pelloria.Game;

/// <summary>The shapes of the banners for the maker's other games.</summary>
public enum BannerShape
{
    Square = 0,
    Tall = 1,
    Flat = 2,
}
