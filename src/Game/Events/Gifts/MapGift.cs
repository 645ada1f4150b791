using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What gift boxes on the map do: wait, and answer a tap. New ones on the road fall into their places first.
/// </summary>
public abstract class MapGift : Component
{
    private const float OpenDelay = 0.5f;

    [Names(NameOf.Sound)]
    public string LandingSound = "";

    /// <summary>The box stands in its place from the start, and waits.</summary>
    public virtual void SetIdleAnimation() => PlayAnimation("Idle");

    /// <summary>The box has fallen into its place.</summary>
    public virtual void OnFallDownComplete()
    {
        PlayAnimation("FallDown");
        Object.PlaySound(LandingSound);
    }

    public void OnGiftButtonClicked(Button clickedButton)
    {
        if (!ButtonTaps.TryTap(clickedButton, OpenDelay))
            return;
        PlayAnimation("Touch");
        CallLater(nameof(OpenGiftScreen), OpenDelay);
    }

    public abstract void OpenGiftScreen();

    /// <param name="clip">A movement that the template gives to the box's picture.</param>
    public void PlayAnimation(string clip)
    {
        if (Object.Find("Image") is { ActiveInTree: true } picture)
            Tween.RestartAll(picture, clip);
    }
}
