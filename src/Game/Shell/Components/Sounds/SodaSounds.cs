using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sounds of a bottle that is shaken and bursts, for its animations to call.</summary>
public sealed class SodaSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakeSound = "",
        ScaleSound = "";

    public void PlayShakeSound() => Object.PlaySound(ShakeSound);

    public void PlayScaleSound() => Object.PlaySound(ScaleSound);

    /// <summary>Lets the bottle be shaken, with all its sounds.</summary>
    public void StartAnimation()
    {
        if (Object.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("sodaAnim");
    }
}
