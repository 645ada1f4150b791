namespace Pelloria.Game;

/// <summary>
/// Stands on each star of an animation that only other editions of the game show: when the star has come in, the next
/// one may follow. The name of the object says which star it is.
/// </summary>
public sealed class NextStarCue : AnimatorStateListener
{
    protected override void OnStateEntered(string state)
    {
        if (Object.Name is "Star_Animation_Root1" or "Star_Animation1")
            Animator.SetBool("Star2", true);
        else if (Object.Name is "Star_Animation_Root2" or "Star_Animation2")
            Animator.SetBool("Star3", true);
    }
}
