/*
 * Triggers the frog's animations and keeps IsJumping true from the start of a jump until half a
 * second after its landing is triggered.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of a frog on its spring.</summary>
public sealed class FrogAnimation : Component
{
    public StateAnimator? Animator;

    public bool IsJumping;

    protected override void OnCreate() => Animator = Object.Require<StateAnimator>();

    public void StartJumpAnimation()
    {
        IsJumping = true;
        Animator!.SetTrigger("Frog_Jump1");
    }

    /// <summary>
    /// Has to run to its end as a routine, or IsJumping stays true; a delay of 1 clears it after
    /// about 1.5 seconds.
    /// </summary>
    public IEnumerator<Wait> EndJumpAnimation(float delay)
    {
        yield return Wait.Seconds(delay);
        Animator!.SetTrigger("Frog_JumpOver");
        yield return Wait.Seconds(0.5f);
        IsJumping = false;
    }

    public void StartFaceAnimation() => Animator!.SetTrigger("FaceAnimation");

    public void ContinueJumpAnimation() => Animator!.SetTrigger("Frog_continueJump");
}
