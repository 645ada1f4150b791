using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Another picture for a button while it is pressed.</summary>
public sealed class ButtonTapSpriteChanger : Component
{
    [Names(NameOf.Picture)]
    public string MainImage = "", SwapImage = "";

    public ImageView? CurrentSprite;

    protected override void OnEnable() => CurrentSprite = Object.Get<ImageView>();

    protected override void OnDisable() => OnRelease();

    /// <summary>Grey while there is nothing to press it for.</summary>
    internal void SetOpen(bool isOpen)
    {
        Object.Require<Button>().Interactable = isOpen;
        Object.Require<ImageView>().Sprite = MainImage = isOpen ? "button-green" : "button-grey";
    }

    public void OnPressed() => Show(SwapImage);

    public void OnRelease() => Show(MainImage);

    private void Show(string sprite)
    {
        if (CurrentSprite != null) CurrentSprite.Sprite = sprite;
    }
}
