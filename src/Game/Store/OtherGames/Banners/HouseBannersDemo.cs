using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Buttons that show the banners and films about the maker's other games. Only the scene "HouseAds" has them, in which
/// the makers try such things.
/// </summary>
public sealed class HouseBannersDemo : Component
{
    public void ShowSquare() =>
        ShowBanner(BannerShape.Square, new(VerticalAlignment.Bottom, HorizontalAlignment.Right, new Vector2(40, 60)));

    public void ShowTall() =>
        ShowBanner(BannerShape.Tall, new(VerticalAlignment.Center, HorizontalAlignment.Right, new Vector2(60, 0)));

    public void ShowFlat() =>
        ShowBanner(BannerShape.Flat, new(VerticalAlignment.Top, HorizontalAlignment.Left, new Vector2(30, 40)));

    private static void ShowBanner(BannerShape shape, BannerPlace place)
    {
        var banner = OtherGamesBannerController.Instance!;
        banner.RemoveBanner();
        banner.ShowBanner(shape, place);
    }

    public void ShowFilm()
    {
        if (HouseVideoController.Instance!.CanShowVideo())
            HouseVideoController.Instance.ShowVideo();
        else
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg");
    }
}
