using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows another picture of a button while it is pressed. The button or its animation calls <see cref="OnPressed"/> and
/// <see cref="OnRelease"/>.
/// </summary>
public sealed class ButtonTapSpriteChanger : Component
{
    [Names(NameOf.Picture)]
    public string MainImage = "",
        PressedImage = "";

    private ImageView? image;

    protected override void OnEnable() => image = Object.Get<ImageView>();

    protected override void OnDisable() => OnRelease();

    /// <summary>Lets the player press the button, or turns it grey.</summary>
    internal void SetUsable(bool isUsable)
    {
        Object.Require<Button>().Interactable = isUsable;
        MainImage = isUsable ? "button-green" : "button-grey";
        Object.Require<ImageView>().Sprite = MainImage;
    }

    public void OnPressed() => Show(PressedImage);

    public void OnRelease() => Show(MainImage);

    private void Show(string sprite)
    {
        if (image != null)
            image.Sprite = sprite;
    }
}
