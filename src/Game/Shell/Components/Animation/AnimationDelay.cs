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

    /// <summary>Back to the start: the picture stays unseen until the animation shows it again.</summary>
    protected override void OnDisable()
    {
        Run(false);
        if (Object.Get<ImageView>() is { } picture)
            picture.Color = Color.White.WithAlpha(0);
    }

    public void StartAnimator() => Run(true);

    private void Run(bool runs)
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.Enabled = runs;
    }
}
