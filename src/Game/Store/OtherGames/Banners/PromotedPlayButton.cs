using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The button "Play now" on the banner for other games. Each game has its own look and place for it.</summary>
public sealed class PromotedPlayButton : Component
{
    /// <summary>
    /// Takes the look that a game has on a banner of this shape. For a game without a look the button stays as it was.
    /// </summary>
    internal void ShowFor(PromotedGame game, BannerShape shape)
    {
        var look = game.ButtonStyle;
        if (look == null)
            return;
        var picture = Object.Require<ImageView>();
        picture.Sprite = look.Sprite;
        picture.SetNativeSize();
        PutInside(look.PlaceOn(shape));
        SetTextStyle(look);
    }

    /// <summary>Puts the whole button inside the banner, with the gap of the place between their edges.</summary>
    private void PutInside(BannerPlace place)
    {
        var middle = new Vector2(0.5f);
        place.Pin(Object, pivot: middle);
        var wayFromEdgeToMiddle = Object.Rect!.Size * (middle - place.Anchor);
        Object.AnchoredPosition = place.InwardOffset + wayFromEdgeToMiddle;
    }

    private void SetTextStyle(PlayButtonStyle look)
    {
        var text = Object.Require("Text").Require<TextView>();
        text.FontSize = look.FontSize;
        text.Color = look.FontColor;
        text.OutlineColor = look.HasStroke ? look.StrokeColor : Color.Clear;
        text.OutlineWidth = look.HasStroke ? look.StrokeWidth : 0;
        text.ShadowColor = look.HasShadow ? look.ShadowColor : Color.Clear;
        text.ShadowOffset = look.HasShadow ? look.ShadowOffset : Vector2.Zero;
    }
}
