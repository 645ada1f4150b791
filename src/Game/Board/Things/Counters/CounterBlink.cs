using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a counter blink only now and then. Its resting animation ends with a blink; mostly it begins anew before that.
/// </summary>
public sealed class CounterBlink : Component
{
    private const string Rest = "counter_blue_idle";

    /// <summary>It blinks once in so many rounds, on average.</summary>
    private const int RoundsPerBlink = 10;

    public StateAnimator? Animator;

    /// <summary>The animation calls this just before the blink.</summary>
    public void BlinkOrRest()
    {
        if (Animator == null || Animator.CurrentState != Rest)
            return;
        var blinks = Chance.CosmeticRange(0, RoundsPerBlink) == 0;
        if (!blinks)
            Animator.Restart();
    }
}
