/*
 * Runs one endless routine that rests for a random time, then sets a trigger on the animator, if
 * there is one.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Starts the animation of a disco ball every few seconds.</summary>
public sealed class DiscoBall : Component
{
    private const int ShortestRest = 4,
        LongestRest = 9;

    protected override void OnStart() => StartRoutine(nameof(StartAnimation));

    public IEnumerator<Wait> StartAnimation()
    {
        while (true)
        {
            // Drawn anew each round; the + 1 lets the longest rest, 9, come up too.
            yield return Wait.Seconds(Chance.Range(ShortestRest, LongestRest + 1));
            if (Object.Get<StateAnimator>() is { } animator)
                animator.SetTrigger("StartDiscoBallAnimation");
        }
    }
}
