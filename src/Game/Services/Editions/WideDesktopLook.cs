using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What an element shows in the edition that runs in a fixed wide window: another text, another picture, or nothing at
/// all. What is empty stays as it is. <see cref="WideDesktopLayout"/> says where the element stands there.
/// </summary>
public sealed class WideDesktopLook : Component
{
    /// <summary>An id of the languages' files.</summary>
    [Names(NameOf.Nothing)]
    public string TextId = "";

    [Names(NameOf.Picture)]
    public string Picture = "";

    public bool IsHidden;

    /// <summary>Called by that edition, when it has made a screen from its template.</summary>
    public void Apply()
    {
        if (TextId.Length > 0)
            Object.Require<TextView>().SetTextById(TextId);
        if (Picture.Length > 0)
            Object.Require<ImageView>().Sprite = Picture;
        if (IsHidden)
            Object.SetActive(false);
    }
}
