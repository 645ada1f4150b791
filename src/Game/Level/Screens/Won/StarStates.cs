using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Both components belong to an animation that lets three stars come in, one after the other. Other editions show it:
// the result of a won level moves its stars itself in this one.

/// <summary>
/// Ends the animation when the last star that was won has come in. Each star is a state of the animation, with the tag
/// "star1", "star2" or "star3".
/// </summary>
public sealed class LevelCompleteStarAnimation : AnimatorStates
{
    /// <summary>
    /// A number of the animation. At first it is that of all stars; it becomes 0 with the last star that was won. Then
    /// the next state is the end.
    /// </summary>
    private const string StarValue = "StarValue";

    private const int Stars = 3;

    protected override void OnEnable()
    {
        base.OnEnable();
        Animator.SetInteger(StarValue, Stars);
    }

    protected override void OnStateEntered(string state)
    {
        if (WonWindow.Win is not { } win)
            return;
        var isAfterLastStar = Animator.GetInteger(StarValue) == 0;
        if (isAfterLastStar)
        {
            End(win.Stars);
            return;
        }

        var isLastStar = Animator.CurrentTag == string.Create(CultureInfo.InvariantCulture, $"star{win.Stars}");
        if (isLastStar)
            Animator.SetInteger(StarValue, 0);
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
/// Lets the next star come when this one has come in. The names of the objects say which star this is.
/// </summary>
public sealed class NextStarCue : AnimatorStates
{
    protected override void OnStateEntered(string state)
    {
        if (Object.Name is "Star_Animation_Root1" or "Star_Animation1")
            Animator.SetBool("Star2", true);
        else if (Object.Name is "Star_Animation_Root2" or "Star_Animation2")
            Animator.SetBool("Star3", true);
    }
}
