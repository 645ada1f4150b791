using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Buttons in the scene "HouseAds" that show the banners and videos for other games. They are for the makers of this
/// game: no screen that players see asks for a banner.
/// </summary>
public sealed class HouseBannersShow : Component
{
    /// <summary>
    /// Shows the current banner from the player's folder, with its small picture on it. A tap on it counts as a click
    /// on that banner.
    /// </summary>
    public SceneObject? FolderBanner { get; set; }

    private readonly FolderBanners folderBanners = new();

    /// <summary>Each button has the name of what it shows.</summary>
    public void OnShow(Button button)
    {
        switch (button.Object.Name)
        {
            case "square":
                ShowBanner(BannerShape.Square, VerticalAlignment.Bottom, HorizontalAlignment.Right, new(40, 60));
                break;
            case "upright":
                ShowBanner(BannerShape.Tall, VerticalAlignment.Center, HorizontalAlignment.Right, new(60, 0));
                break;
            case "flat":
                ShowBanner(BannerShape.Flat, VerticalAlignment.Top, HorizontalAlignment.Left, new(30, 40));
                break;
            case "video":
                ShowVideo();
                break;
            case "folder":
                if (folderBanners.All.Count == 0)
                    FillFolder();
                folderBanners.PickCurrent();
                ShowFolderBanner();
                break;
        }
    }

    private static void ShowBanner(
        BannerShape shape,
        VerticalAlignment vertical,
        HorizontalAlignment horizontal,
        Vector2 distance
    )
    {
        var banner = OtherGamesBannerController.Instance!;
        banner.DisableBannerAd();
        banner.ShowAds(shape, new BannerPlace(vertical, horizontal, distance));
    }

    private static void ShowVideo()
    {
        if (HouseVideoController.Instance!.CanShowVideo())
            HouseVideoController.Instance.ShowVideo();
        else
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", isOnTop: true);
    }

    // ---- Banners from the player's folder ----

    public void OnFolderBannerClick()
    {
        folderBanners.ReplaceClickedBanner();
        ShowFolderBanner();
    }

    private void ShowFolderBanner()
    {
        var banner = folderBanners.Current;
        FolderBanner!.SetActive(banner is not null);
        if (banner is null)
            return;
        FolderBanner.Require<ImageView>().Sprite = banner.BigBanner!;
        FolderBanner.Require("small").Require<ImageView>().Sprite = banner.SmallBanner!;
    }

    /// <summary>Saves banners that are made of pictures that come with the game.</summary>
    private void FillFolder()
    {
        var pictures = ContentFolder.At("data/" + GamePictureFolder.Name);
        foreach (var path in Directory.GetFiles(pictures, "banner_*"))
        {
            // Such as "banner_Moth Post_1.jpg".
            if (Path.GetFileNameWithoutExtension(path).Split('_') is not [_, var game, var number])
                continue;
            var icon = Path.Combine(pictures, $"round_{game}_Enabled.png");
            folderBanners.Save(File.ReadAllBytes(path), $"{game}-big-EN-{number}.jpg");
            folderBanners.Save(File.ReadAllBytes(icon), $"{game}-small-EN-{number}.png");
        }
    }
}
