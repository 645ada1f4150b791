using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows house banners and videos to those who make them: no screen of the game asks for one.</summary>
public sealed class HouseBannersShow : Component
{
    private static readonly Dictionary<string, (BannerShape Type, VerticalAlignment Vertical, HorizontalAlignment Horizontal, Vector2 Place)> Places = new()
    {
        ["square"] = (BannerShape.Square, VerticalAlignment.Bottom, HorizontalAlignment.Right, new(40, 60)),
        ["upright"] = (BannerShape.Tall, VerticalAlignment.Center, HorizontalAlignment.Right, new(60, 0)),
        ["flat"] = (BannerShape.Flat, VerticalAlignment.Top, HorizontalAlignment.Left, new(30, 40)),
    };

    /// <summary>Shows the banner from the folder whose turn it is.</summary>
    public SceneObject? Turn { get; set; }

    private static GamePictureManager Folder => GamePictureManager.Instance;

    /// <summary>The button has the name of what it shows.</summary>
    public void OnShow(Button button)
    {
        if (button.Object.Name == "folder")
        {
            if (Folder.FolderBanners.Count == 0) FillFolder();
            Folder.PickBanner();
            ShowTurn();
        }
        else if (Places.TryGetValue(button.Object.Name, out var place))
        {
            OtherGamesBannerController.Instance!.DisableBannerAd();
            OtherGamesBannerController.Instance.ShowAds(place.Type, place.Vertical, place.Horizontal, place.Place);
        }
        else if (HouseVideoController.Instance!.CanShowVideo())
        {
            HouseVideoController.Instance.ShowVideo();
        }
        else
        {
            ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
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
        Turn.SetActive(Folder.CurrentBanner is not null);
        if (Folder.CurrentBanner is not { } banner) return;
        Turn.Require<ImageView>().Sprite = banner.BigBanner!;
        Turn.Require("small").Require<ImageView>().Sprite = banner.SmallBanner!;
    }

    /// <summary>With what comes with the game, under the names that banners have there.</summary>
    private static void FillFolder()
    {
        var own = ContentFolder.At("data/" + GamePictureManager.Folder);
        foreach (var path in Directory.GetFiles(own, "banner_*"))
        {
            if (Path.GetFileNameWithoutExtension(path).Split('_') is not [_, var game, var number]) continue;
            Folder.SaveBanner(File.ReadAllBytes(path), $"{game}-big-EN-{number}.jpg");
            Folder.SaveBanner(File.ReadAllBytes(Path.Combine(own, $"round_{game}_Enabled.png")), $"{game}-small-EN-{number}.png");
        }
    }
}
