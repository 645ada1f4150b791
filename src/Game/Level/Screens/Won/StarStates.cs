using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// Stars that one animation lets come in, one after the other. "Level complete" of this edition moves its own.

/// <summary>Ends the animation with the last star that was won. The states of its stars have the tags star1, star2 and star3.</summary>
public sealed class LevelCompleteStarAnimation : AnimatorStates
{
    private const string StarValue = "StarValue";
    private const int Stars = 3;

    protected override void OnEnable()
    {
        base.OnEnable();
        Animator.SetInteger(StarValue, Stars);
    }

    protected override void OnStateEntered(string state)
    {
        if (WonWindow.Win is not { } win) return;
        // The state after the last star has shown its first picture already.
        if (Animator.GetInteger(StarValue) == 0) End(win.Stars);
        else if (Animator.CurrentTag == string.Create(CultureInfo.InvariantCulture, $"star{win.Stars}")) Animator.SetInteger(StarValue, 0);
    }

    protected override void OnStateLeft(string state)
    {
        if (Object.Get<SoundSource>() is { } source) source.PlaySound(source.Clip);
    }

    private void End(int won)
    {
        Animator.Enabled = false;
        for (var star = 1; star <= Stars; star++)
        {
            if (Object.Find($"star-{star}/star-active") is not { } shown) continue;
            (shown.Angle, shown.LocalScale) = (0, Vector3.One);
            shown.SetActive(star <= won);
        }
    }
}

/// <summary>Lets the next star come.</summary>
public sealed class NextStarCue : AnimatorStates
{
    protected override void OnStateEntered(string state)
    {
        if (Object.Name is "Star_Animation_Root1" or "Star_Animation1") Animator.SetBool("Star2", true);
        else if (Object.Name is "Star_Animation_Root2" or "Star_Animation2") Animator.SetBool("Star3", true);
    }
}
