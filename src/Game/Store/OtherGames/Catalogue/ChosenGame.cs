using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player choose a game on one tab of a <see cref="GameCatalogue"/> by a tap on its icon. The icon gets a
/// frame, and the game's banner above the icons leads to the store.
/// </summary>
public sealed class ChosenGame : Component
{
    /// <summary>Seconds for which taps are ignored after one on an icon.</summary>
    private const float IconPause = 0.2f;

    public SceneObject? Frame;

    /// <summary>By how much the frame is larger than the icon.</summary>
    public float FrameRim { get; set; } = 5;

    private GameCatalogue Catalogue => Object.GetInParents<GameCatalogue>()!;

    private CataloguePages Pages => Object.GetInChildren<CataloguePages>()!;

    /// <summary>Null if the tab has no games.</summary>
    private OtherGame? Game => Catalogue.Games.ChosenOn(Object.Name);

    protected override void OnEnable()
    {
        ShowBanner();
        // One frame later: the pages with the icons are made right after this.
        CallLater(nameof(FrameIcon), 0);
    }

    protected override void OnDisable() => CancelCalls();

    public void OnIconClick(SceneObject icon)
    {
        if (!OtherGameTaps.TryTap(IconPause))
            return;
        Settings.SetText(CatalogueKeys.GameOf(Object.Name), icon.Name);
        ShowBanner();
        FrameIcon();
        // The player is looking at a game of this page.
        Pages.RestartPageTimer();
    }

    public void OnBannerClick() => Catalogue.OnGameTapped(Game);

    private void ShowBanner()
    {
        if (Game is not { } game)
            return;
        var place = Object.Require("TopParent");
        place.Require("banner").Require<ImageView>().Sprite = OtherGamesController.Instance.Pictures.BannerOf(game)
            ?? "";
        place.Require("txt-name").Require<TextView>().Text = game.GameName;
    }

    private void FrameIcon()
    {
        if (Frame == null || Game is not { } game || Pages.FindIcon(game.GameId) is not { } icon)
            return;
        Frame.SetParent(icon, keepWorldTransform: false);
        Frame.LocalScale = Vector3.One;
        Frame.AnchoredPosition = Vector2.Zero;
        Frame.Rect!.SetSize(icon.Rect!.Size + new Vector2(FrameRim));
        Frame.SetActive(true);
    }
}
