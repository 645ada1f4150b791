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

    /// <summary>Shows the banner from the folder whose turn it is.</summary>
    public SceneObject? Turn { get; set; }

    private static CrossPromotionBannerManager Folder => CrossPromotionBannerManager.Instance;

    /// <summary>The button has the name of what it shows.</summary>
    public void OnShow(Button button)
    {
        if (button.Object.Name == "folder")
        {
            if (Folder.lstLocalBanners.Count == 0) FillFolder();
            Folder.ShuffleLocalBanner();
            ShowTurn();
        }
        else if (Places.TryGetValue(button.Object.Name, out var place))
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

    /// <summary>A clicked one makes room for another game, until none is left.</summary>
    public void OnTurn()
    {
        Folder.RemoveClickedBanner();
        ShowTurn();
    }

    private void ShowTurn()
    {
        if (Turn == null) return;
        Turn.SetActive(Folder.LastShowedBanner is not null);
        if (Folder.LastShowedBanner is not { } banner) return;
        Turn.Require<ImageView>().Sprite = banner.BigBanner!;
        Turn.Require("small").Require<ImageView>().Sprite = banner.SmallBanner!;
    }

    /// <summary>With what comes with the game, under the names that banners have there.</summary>
    private static void FillFolder()
    {
        var own = ContentFolder.At("data/" + CrossPromotionBannerManager.Folder);
        foreach (var path in Directory.GetFiles(own, "banner_*"))
        {
            if (Path.GetFileNameWithoutExtension(path).Split('_') is not [_, var game, var number]) continue;
            Folder.SaveBannerToPath(File.ReadAllBytes(path), $"{game}-big-EN-{number}.jpg");
            Folder.SaveBannerToPath(File.ReadAllBytes(Path.Combine(own, $"round_{game}_Enabled.png")), $"{game}-small-EN-{number}.png");
        }
    }
}
