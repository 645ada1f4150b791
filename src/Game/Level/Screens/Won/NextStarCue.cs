namespace Pelloria.Game;

/// <summary>
/// Stands on each star of an animation that only other editions of the game show: when the star has come in, the next
/// one may follow.
/// </summary>
public sealed class NextStarCue : AnimatorStateListener
{
    protected override void OnStateEntered(string state)
    {
        // Their animations call the first two stars by these names. After the third nothing follows.
        var isFirstStar = Object.Name is "Star_Animation_Root1" or "Star_Animation1";
        var isSecondStar = Object.Name is "Star_Animation_Root2" or "Star_Animation2";
        if (isFirstStar)
            Animator.SetBool("Star2", true);
        if (isSecondStar)
            Animator.SetBool("Star3", true);
    }
}
