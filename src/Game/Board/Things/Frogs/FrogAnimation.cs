using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of a frog on its spring.</summary>
public sealed class FrogAnimation : Component
{
    private StateAnimator animator = null!;

    /// <summary>From the start of a jump until the spring is still again.</summary>
    public bool IsJumping { get; private set; }

    protected override void OnCreate() => animator = Object.Require<StateAnimator>();

    public void StartJumpAnimation()
    {
        IsJumping = true;
        animator.SetTrigger("Frog_Jump1");
    }

    /// <param name="delay">Seconds until the frog lands.</param>
    public IEnumerator<Wait> EndJumpAnimation(float delay)
    {
        const float springTime = 0.5f;

        yield return Wait.Seconds(delay);
        animator.SetTrigger("Frog_JumpOver");
        yield return Wait.Seconds(springTime);
        IsJumping = false;
    }

    public void StartFaceAnimation() => animator.SetTrigger("FaceAnimation");

    public void ContinueJumpAnimation() => animator.SetTrigger("Frog_continueJump");
}
