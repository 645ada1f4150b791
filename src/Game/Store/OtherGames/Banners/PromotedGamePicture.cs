using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The picture, name and play button of the game that <see cref="OtherGamesBannerController"/> advertises. The next
/// game fades in over the one before.
/// </summary>
public sealed class PromotedGamePicture : Component
{
    private const float FadeTime = 0.6f;

    /// <summary>Seconds in which the play button shrinks, and in which it returns with its new look.</summary>
    private const float ButtonOutTime = 0.3f,
        ButtonInTime = 0.4f;

    /// <summary>Seconds from the end of the fade until the play button returns.</summary>
    private const float ButtonDelay = 0.3f;

    /// <summary>Lies in front of this picture, and shows the next game while that fades in.</summary>
    public ImageView? NextPicture;

    public SceneObject? PlayButton;

    private ImageView Picture => Object.Require<ImageView>();

    /// <summary>Shows a game at once.</summary>
    internal void Show(PromotedGame game, BannerShape shape)
    {
        NextPicture!.Alpha = 0;
        ShowPicture(game, shape);
        // The banner may have been hidden while the button was shrinking.
        Tween.Stop(PlayButton!);
        PlayButton!.LocalScale = Vector3.One;
        PlayButton.Require<PromotedPlayButton>().ShowFor(game, shape);
    }

    /// <summary>
    /// The next picture appears in front of the old one, while the button shrinks and returns in its new look.
    /// </summary>
    internal void FadeTo(PromotedGame game, BannerShape shape)
    {
        NextPicture!.Alpha = 0;
        NextPicture.Sprite = game.PictureOf(shape);
        PlayButton!
            .DoScale(0, ButtonOutTime)
            .OnComplete(() => PlayButton!.Require<PromotedPlayButton>().ShowFor(game, shape));
        NextPicture.DoFade(1, FadeTime).OnComplete(() => EndFade(game, shape));
    }

    private void EndFade(PromotedGame game, BannerShape shape)
    {
        var isBannerGone = !Object.ActiveInTree;
        if (isBannerGone)
            return;
        ShowPicture(game, shape);
        NextPicture!.Alpha = 0;
        PlayButton!.DoScale(1, ButtonInTime).SetEase(Ease.OutBack).SetDelay(ButtonDelay);
    }

    private void ShowPicture(PromotedGame game, BannerShape shape)
    {
        Picture.Sprite = game.PictureOf(shape);
        Picture.SetNativeSize();
        var name = Object.Require("name");
        name.Require<TextView>().Text = game.GameName;
        PlaceName(name.Rect!, shape);
    }

    /// <summary>Flat pictures leave room for the game's name beside the hero, others above.</summary>
    private static void PlaceName(RectLayout name, BannerShape shape)
    {
        var isFlat = shape == BannerShape.Flat;
        // Shares of the picture's size, from its lower left corner.
        name.AnchorMin = isFlat ? new Vector2(0.24f, 0.1f) : new Vector2(0.06f, 0.7f);
        name.AnchorMax = isFlat ? new Vector2(0.66f, 0.9f) : new Vector2(0.94f, 0.97f);
    }
}
