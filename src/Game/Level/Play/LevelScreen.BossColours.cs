using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws attention to the sweets at the head of the screen that show which colours hurt the boss: they pulse now and
/// then.
/// </summary>
public partial class LevelScreen
{
    private SceneObject[] ShownBossRows =>
        BossObjectiveContainer == null ? [] : [.. BossObjectiveContainer.Children.Where(row => row.ActiveSelf)];

    public void StartPulsingBossColours()
    {
        if (ShownBossRows.Length == 0)
            return;
        StopRoutine(nameof(PulseBossColours));
        StartRoutine(nameof(PulseBossColours));
    }

    /// <summary>They pulse for 3.7 s, rest for 7 s, and begin anew, until the level is paused.</summary>
    public IEnumerator<Wait> PulseBossColours()
    {
        const float pulse = 0.9f,
            shown = 3.7f,
            pause = 7;
        // Boosts, a crown's powers and lessons come between the board and the first move.
        while (Pauses.Has(LevelController.Opening))
            yield return Wait.Frame;
        if (IsGamePaused)
            yield break;
        yield return Wait.Seconds(0.5f);
        foreach (var row in ShownBossRows)
        {
            row.DoScale(new Vector3(1.3f, 1.3f, 1), pulse)
                .SetEase(Ease.Linear)
                .SetLoops(-1, LoopKind.PingPong)
                .SetUpdate(true);
            var shine = ParticleSpawner.ParticlePool.Spawn("mole_object-shine", position: row.Position);
            if (shine != null)
                shine.LocalPosition = shine.LocalPosition with { Z = -9 };
        }

        yield return Wait.Seconds(shown);
        CalmBossColours();
        yield return Wait.Seconds(pause);
        StartRoutine(nameof(PulseBossColours));
    }

    private void CalmBossColours()
    {
        foreach (var row in ShownBossRows)
        {
            Tween.Stop(row, withChildren: true);
            row.LocalScale = Vector3.One;
        }
    }

    /// <summary>The colours stay hidden until the boss has come. No template of this edition calls this.</summary>
    public void HideBossColours()
    {
        if (BossCharacter == null || !BossCharacter.ActiveInTree)
            return;
        foreach (var row in ShownBossRows)
            foreach (var part in (string[])[ObjectiveRow.Icon, "img-count-bg", ObjectiveRow.Count])
                row.ShowPart(part, false);
        CallLater(nameof(ShowBossColours), 1);
    }

    public void ShowBossColours() => Show(BossObjectiveContainer, true);
}
