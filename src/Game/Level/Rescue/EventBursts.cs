using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows players who give the level up what they lose with it: the rows of the events burst, one after the other.
/// </summary>
internal static class EventBursts
{
    /// <summary>The id of the tween in the templates with which a row shrinks to nothing.</summary>
    private const string Burst = "LooseEvent";

    private const float DelayBefore = 0.4f,
        DelayBetween = 0.2f;

    internal static IEnumerable<Wait> Play(IReadOnlyList<SceneObject> rows, Action playPuff)
    {
        yield return Wait.Seconds(DelayBefore);
        foreach (var row in rows)
        {
            Tween.RestartAll(row, Burst);
            yield return Wait.Seconds(DelayBetween);
            playPuff();
        }
    }
}
