using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The button "Play now" on the banner for other games. Each game has its own look and place for it.</summary>
public sealed class PromotedPlayButton : Component
{
    /// <summary>
    /// Takes the look that a game wants on a banner of this shape. For a game that wants none the button stays as it
    /// was.
    /// </summary>
    internal void ShowFor(PromotedGame game, BannerShape shape)
    {
        if (game.ButtonLook is not { } look || look == null)
            return;
        var picture = Object.Require<ImageView>();
        picture.Sprite = look.Sprite;
        picture.SetNativeSize();
        Place(look.PlaceOn(shape));
        DrawText(look);
    }

    /// <summary>
    /// Puts the whole button inside the banner: its position is the gap between its edges and those of the banner.
    /// </summary>
    private void Place((VerticalAlignment Vertical, HorizontalAlignment Horizontal, Vector2 Position) place)
    {
        var corner = BannerCorners.AnchorOf(place.Vertical, place.Horizontal);
        Object.Pin(corner, pivot: new Vector2(0.5f));
        var inwards = new Vector2(
            corner.X == 1 ? -place.Position.X : place.Position.X,
            corner.Y == 1 ? -place.Position.Y : place.Position.Y
        );
        Object.AnchoredPosition = inwards + Object.Rect!.Size * (new Vector2(0.5f) - corner);
    }

    private void DrawText(PlayButtonLook look)
    {
        var text = Object.Require("Text").Require<TextView>();
        (text.FontSize, text.Color) = (look.FontSize, look.FontColor);
        (text.OutlineColor, text.OutlineWidth) = look.HasStroke
            ? (look.StrokeColor, look.StrokeWidth)
            : (Color.Clear, 0);
        (text.ShadowColor, text.ShadowOffset) = look.HasShadow
            ? (look.ShadowColor, look.ShadowSize)
            : (Color.Clear, Vector2.Zero);
    }
}
