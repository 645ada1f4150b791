using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a banner from the player's folder, with its small picture on it. After a tap the banner of another game takes
/// its place. Only the scene "HouseAds" has it, in which the makers try such things.
/// </summary>
public sealed class FolderBannerDemo : Component
{
    private readonly FolderBanners banners = new();

    public SceneObject? Banner { get; set; }

    public void ShowSaved()
    {
        if (banners.All.Count == 0)
            LoadBanners();
        banners.PickCurrent();
        ShowCurrent();
    }

    private void LoadBanners()
    {
        // So that there is something to show, even if the player has saved none.
        SaveSamples();
        banners.ReadFolder();
    }

    public void OnBannerClick()
    {
        banners.ReplaceClickedBanner();
        ShowCurrent();
    }

    private void ShowCurrent()
    {
        Banner!.SetActive(banners.Current is not null);
        if (banners.Current is not { } shown)
            return;
        Banner.Require<ImageView>().Sprite = shown.BigPicture!;
        Banner.Require("small").Require<ImageView>().Sprite = shown.SmallPicture!;
    }

    /// <summary>Makes banners of the pictures that come with the game.</summary>
    private static void SaveSamples()
    {
        var pictures = ContentFolder.At("data/" + GamePictureFolder.Name);
        foreach (var path in Directory.GetFiles(pictures, "banner_*"))
        {
            // Such as "banner_Moth Post_1.jpg".
            if (Path.GetFileNameWithoutExtension(path).Split('_') is not [_, var game, var number])
                continue;
            var icon = Path.Combine(pictures, $"round_{game}_Enabled.png");
            FolderBanners.Save(File.ReadAllBytes(path), $"{game}-big-EN-{number}.jpg");
            FolderBanners.Save(File.ReadAllBytes(icon), $"{game}-small-EN-{number}.png");
        }
    }
}
