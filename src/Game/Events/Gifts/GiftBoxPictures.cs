using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pictures of the three gift boxes in a window, of which one is shown.</summary>
internal sealed record GiftBoxPictures(SceneObject? Wood, SceneObject? Silver, SceneObject? Gold)
{
    public SceneObject? Of(GiftBoxType kind) =>
        kind switch
        {
            GiftBoxType.Wood => Wood,
            GiftBoxType.Silver => Silver,
            _ => Gold,
        };

    public void ShowOnly(GiftBoxType kind)
    {
        var shown = Of(kind);
        foreach (var picture in (SceneObject?[])[Wood, Silver, Gold])
            picture.SetShown(picture == shown);
    }
}
