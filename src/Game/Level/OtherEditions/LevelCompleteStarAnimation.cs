using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends the animation in which the stars of a won level come in, as soon as the last one that was won is there. Each
/// star is a state of the animation, with the tag "star1", "star2" or "star3". Only other editions of the game show it:
/// in this one, the result of a level moves its stars itself.
/// </summary>
public sealed class LevelCompleteStarAnimation : AnimatorStateListener
{
    private const int Stars = 3;

    /// <summary>A number by which the animation knows whether another star follows, with its two values.</summary>
    private const string StarValue = "StarValue";
    private const int GoesOn = 3,
        EndsWithThisStar = 0;

    protected override void OnEnable()
    {
        base.OnEnable();
        Animator.SetInteger(StarValue, GoesOn);
    }

    protected override void OnStateEntered(string state)
    {
        if (NewestWin.Level is not { } win)
            return;
        var isAfterLastStar = Animator.GetInteger(StarValue) == EndsWithThisStar;
        if (isAfterLastStar)
        {
            End(win.Stars);
            return;
        }

        var isLastStar = Animator.CurrentTag == string.Create(CultureInfo.InvariantCulture, $"star{win.Stars}");
        if (isLastStar)
            Animator.SetInteger(StarValue, EndsWithThisStar);
    }

    protected override void OnStateLeft(string state)
    {
        if (Object.Get<SoundSource>() is { } source)
            source.PlaySound(source.Clip);
    }

    /// <summary>The first picture of the next state is seen already, so all stars are set to what was won.</summary>
    private void End(int won)
    {
        Animator.Enabled = false;
        for (var star = 1; star <= Stars; star++)
        {
            if (Object.Find($"star-{star}/star-active") is not { } shown)
                continue;
            (shown.Angle, shown.LocalScale) = (0, Vector3.One);
            shown.SetActive(star <= won);
        }
    }
}

/// <summary>
/// Stands on each star of another such animation, in which all stars wait. When a star has come in, the next one may
/// follow.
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
