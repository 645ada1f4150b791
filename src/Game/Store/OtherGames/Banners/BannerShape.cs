namespace Pelloria.Game;

public enum BannerShape
{
    Square = 0,
    Tall = 1,
    Flat = 2,
}
