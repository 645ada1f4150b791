using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the animation of its object begin some time after the object has been shown.</summary>
public sealed class AnimationDelay : Component
{
    public float DelayTime;

    protected override void OnEnable()
    {
        CancelCalls(nameof(StartAnimator));
        CallLater(nameof(StartAnimator), DelayTime);
    }

    /// <summary>Hides the picture: when the object is shown next, the animation makes it appear again.</summary>
    protected override void OnDisable()
    {
        EnableAnimator(false);
        if (Object.Get<ImageView>() is { } picture)
            picture.Color = Color.White.WithAlpha(0);
    }

    public void StartAnimator() => EnableAnimator(true);

    private void EnableAnimator(bool isEnabled)
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.Enabled = isEnabled;
    }
}
