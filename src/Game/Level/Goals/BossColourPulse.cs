using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws attention to the sweets on the level's screen that show which colours hurt the boss: they pulse now and then.
/// </summary>
internal sealed class BossColourPulse(LevelScreen screen)
{
    /// <summary>
    /// Seconds in which a sweet grows or shrinks, in which all of them do both twice, and in which they rest.
    /// </summary>
    private const float GrowTime = 0.9f,
        PulseTime = 4 * GrowTime + 0.1f,
        RestTime = 7;

    private const float FirstDelay = 0.5f;

    private static readonly Vector3 GrownScale = new(1.3f, 1.3f, 1);

    private const float ShineDepth = -9;

    private Routine? routine;

    private SceneObject[] ShownRows =>
        screen.BossObjectiveContainer == null
            ? []
            : [.. screen.BossObjectiveContainer.Children.Where(row => row.ActiveSelf)];

    /// <summary>
    /// Ends for good if the level is paused when the next pulse is due. Does nothing in a level without a boss.
    /// </summary>
    public void Start()
    {
        if (ShownRows.Length == 0)
            return;
        routine?.Stop();
        routine = screen.StartRoutine(PulseAndRest());
    }

    private IEnumerator<Wait> PulseAndRest()
    {
        while (true)
        {
            // Boosts, a crown's powers and lessons come between the board and the first move.
            while (screen.Pauses.Has(LevelController.Opening))
                yield return Wait.Frame;
            if (screen.IsGamePaused)
                yield break;
            yield return Wait.Seconds(FirstDelay);
            foreach (var row in ShownRows)
                Pulse(row);

            yield return Wait.Seconds(PulseTime);
            ResetSizes();
            yield return Wait.Seconds(RestTime);
        }
    }

    private static void Pulse(SceneObject row)
    {
        row.DoScale(GrownScale, GrowTime)
            .SetEase(Ease.Linear)
            .LoopForever(LoopKind.PingPong)
            .SetIgnoreTimeScale(ignoreTimeScale: true);
        var shine = ParticleSpawner.ParticlePool.Spawn("mole_object-shine", position: row.Position);
        if (shine != null)
            shine.LocalPosition = shine.LocalPosition with { Z = ShineDepth };
    }

    /// <summary>Also called when the screen closes, which has ended the routine.</summary>
    public void ResetSizes()
    {
        foreach (var row in ShownRows)
        {
            Tween.Stop(row, withChildren: true);
            row.LocalScale = Vector3.One;
        }
    }
}
