using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows house banners and videos to those who make them: no screen of the game asks for one.</summary>
public sealed class HouseBannersShow : Component
{
    private static readonly Dictionary<string, (BannerAdType Type, MyVerticalAlignment Vertical, MyHorizontalAlignment Horizontal, Vector2 Place)> Places = new()
    {
        ["square"] = (BannerAdType.SquareBanner, MyVerticalAlignment.BOTTOM, MyHorizontalAlignment.RIGHT, new(40, 60)),
        ["upright"] = (BannerAdType.VerticalBanner, MyVerticalAlignment.CENTER, MyHorizontalAlignment.RIGHT, new(60, 0)),
        ["flat"] = (BannerAdType.HorizontalBanner, MyVerticalAlignment.TOP, MyHorizontalAlignment.LEFT, new(30, 40)),
    };

    /// <summary>The button has the name of what it shows.</summary>
    public void OnShow(Button button)
    {
        if (Places.TryGetValue(button.Object.Name, out var place))
        {
            StaticBannerAdsController.Instance!.DisableBannerAd();
            StaticBannerAdsController.Instance.ShowAds(place.Type, place.Vertical, place.Horizontal, place.Place);
        }
        else if (StaticVideoAdsController.Instance!.isVideoAviableToShow())
        {
            StaticVideoAdsController.Instance.showRewardVideoForWSA();
        }
        else
        {
            StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
        }
    }
}
