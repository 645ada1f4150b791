/*
 * Swaps a button's picture while it is pressed. ButtonTapBehaviour listens to the animator on its
 * object and, as the named state begins or ends, calls the ButtonTapSpriteChanger beside it, which
 * hands the picture's name to the ImageView. Without an animator, changer or image, nothing
 * happens.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Another picture for a button while it is pressed.</summary>
public sealed class ButtonTapSpriteChanger : Component
{
    [Names(NameOf.Picture)]
    public string MainImage = "", SwapImage = "";

    public ImageView? CurrentSprite;

    protected override void OnEnable() => CurrentSprite = Object.Get<ImageView>();

    /// <summary>
    /// Puts the main picture back, so that a button hidden while pressed doesn't reappear with the
    /// pressed one.
    /// </summary>
    protected override void OnDisable() => OnRelease();

    public void OnPressed() => Show(SwapImage);

    public void OnRelease() => Show(MainImage);

    private void Show(string sprite)
    {
        if (CurrentSprite != null) CurrentSprite.Sprite = sprite;
    }
}

/// <summary>Tells the picture changer of an animated button when its animation is in the state named here.</summary>
public sealed class ButtonTapBehaviour : Component
{
    public string PressedState = "Pressed";

    private StateAnimator? animator;

    protected override void OnEnable()
    {
        // Kept in the field so that OnDisable unsubscribes from this same animator; otherwise
        // handlers would pile up each time the button is shown.
        animator = Object.Get<StateAnimator>();
        if (animator == null) return;
        animator.StateEntered += OnStateEntered;
        animator.StateLeft += OnStateLeft;
    }

    protected override void OnDisable()
    {
        if (animator == null) return;
        animator.StateEntered -= OnStateEntered;
        animator.StateLeft -= OnStateLeft;
    }

    private void OnStateEntered(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null) changer.OnPressed();
    }

    private void OnStateLeft(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null) changer.OnRelease();
    }
}

/// <summary>Pictures that a template keeps for its button.</summary>
public sealed class ButtonImages : Component
{
    [Names(NameOf.Picture)]
    public List<string> buttonImages = [];
}
