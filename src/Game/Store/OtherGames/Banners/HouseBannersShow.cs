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
    /// The picture of the current banner from the player's folder, with the small one in it. A tap on it is a click on
    /// that banner.
    /// </summary>
    public SceneObject? Turn { get; set; }

    private static GamePictureManager Pictures => GamePictureManager.Instance;

    /// <summary>Each button has the name of what it shows.</summary>
    public void OnShow(Button button)
    {
        switch (button.Object.Name)
        {
            case "square":
                ShowBanner(
                    BannerShape.Square,
                    VerticalAlignment.Bottom,
                    HorizontalAlignment.Right,
                    new Vector2(40, 60)
                );
                break;
            case "upright":
                ShowBanner(BannerShape.Tall, VerticalAlignment.Center, HorizontalAlignment.Right, new Vector2(60, 0));
                break;
            case "flat":
                ShowBanner(BannerShape.Flat, VerticalAlignment.Top, HorizontalAlignment.Left, new Vector2(30, 40));
                break;
            case "video":
                ShowVideo();
                break;
            case "folder":
                if (Pictures.FolderBanners.Count == 0)
                    FillFolder();
                Pictures.PickBanner();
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
        OtherGamesBannerController.Instance!.DisableBannerAd();
        OtherGamesBannerController.Instance.ShowAds(shape, vertical, horizontal, distance);
    }

    private static void ShowVideo()
    {
        if (HouseVideoController.Instance!.CanShowVideo())
            HouseVideoController.Instance.ShowVideo();
        else
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
    }

    // ---- Banners from the player's folder ----

    public void OnTurn()
    {
        Pictures.RemoveClickedBanner();
        ShowFolderBanner();
    }

    private void ShowFolderBanner()
    {
        Turn!.SetActive(Pictures.CurrentBanner is not null);
        if (Pictures.CurrentBanner is not { } banner)
            return;
        Turn.Require<ImageView>().Sprite = banner.BigBanner!;
        Turn.Require("small").Require<ImageView>().Sprite = banner.SmallBanner!;
    }

    /// <summary>
    /// Makes banners of pictures that come with the game: "banner_GAME_1.jpg" is the big one, and the game's round icon
    /// the small one.
    /// </summary>
    private static void FillFolder()
    {
        var own = ContentFolder.At("data/" + GamePictureManager.Folder);
        foreach (var path in Directory.GetFiles(own, "banner_*"))
        {
            if (Path.GetFileNameWithoutExtension(path).Split('_') is not [_, var game, var number])
                continue;
            Pictures.SaveBanner(File.ReadAllBytes(path), $"{game}-big-EN-{number}.jpg");
            Pictures.SaveBanner(
                File.ReadAllBytes(Path.Combine(own, $"round_{game}_Enabled.png")),
                $"{game}-small-EN-{number}.png"
            );
        }
    }
}
