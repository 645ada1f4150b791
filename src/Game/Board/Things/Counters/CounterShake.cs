using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A counter that will go off with the next move shakes every few seconds.</summary>
public sealed class CounterShake : Component
{
    protected override void OnStart() => StartRoutine(Shake());

    private IEnumerator<Wait> Shake()
    {
        if (Object.Get<StateAnimator>() is not { } animator)
            yield break;
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 8));
            animator.SetTrigger("readyToBlast");
        }
    }
}
