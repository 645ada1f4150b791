/*
 * Sets triggers on the StateAnimator that OnCreate fetches, so that must run first.
 * JumpAnimationRunning is raised by StartJumpAnimation and lowered only by StartJumpOverAnimation.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of a frog on its spring.</summary>
public sealed class s_frogAnimation : Component
{
    public StateAnimator? FrogAnim;

    public bool JumpAnimationRunning;

    protected override void OnCreate() => FrogAnim = Object.Require<StateAnimator>();

    public void StartJumpAnimation()
    {
        JumpAnimationRunning = true;
        FrogAnim!.SetTrigger("Frog_Jump1");
    }

    /// <summary>
    /// Has no effect until run as a routine. With a delay of 0.2 the flag falls after 0.7 seconds.
    /// </summary>
    public IEnumerator<Wait> StartJumpOverAnimation(float delay)
    {
        yield return Wait.Seconds(delay);
        FrogAnim!.SetTrigger("Frog_JumpOver");
        yield return Wait.Seconds(0.5f);
        JumpAnimationRunning = false;
    }

    public void StartFaceAnimation() => FrogAnim!.SetTrigger("FaceAnimation");

    public void StartJumpContinueAnimation() => FrogAnim!.SetTrigger("Frog_continueJump");
}
