using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What many things do as they are hit or cleared: they show an effect, are heard and bring points.</summary>
public partial class Board
{
    /// <summary>Effects at a cell stand at this depth, in front of everything on the board.</summary>
    internal const float EffectDepth = -5;

    /// <summary>An effect at a cell, in front of everything on the board.</summary>
    internal static SceneObject? SpawnEffectInFront(Cell cell, string name) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell.Tile.Position with { Z = EffectDepth });

    /// <summary>An effect a little in front of a cell.</summary>
    internal static SceneObject? SpawnEffectOver(Cell cell, string name, float above) =>
        ParticleSpawner.ParticlePool.Spawn(name, position: cell.Tile.Position - new Vector3(0, 0, above));

    /// <summary>
    /// Shows an effect a little in front of a sweet. The effect follows the sweet when it falls or is swapped.
    /// </summary>
    internal static void AttachEffect(SceneObject piece, string name, float above) =>
        ParticleSpawner.ParticlePool.SpawnFollowing(piece, name, new Vector3(0, 0, -above));

    /// <summary>Shows the burst that is hidden in a thing. It stays on the board when the thing goes.</summary>
    /// <param name="part">The child that bursts.</param>
    internal void DetachBurst(SceneObject piece, string part, float above)
    {
        const float lifetime = 3;
        var burst = piece.FindPart(part);
        if (burst == null)
            return;
        burst.SetParent(Object);
        burst.Position = piece.Position - new Vector3(0, 0, above);
        burst.SetActive(true);
        Destroy(burst, lifetime);
    }

    /// <summary>A thing needs one hit less: it gives way, and ticks like the jars of honey bees.</summary>
    internal void ShowCountDown(SceneObject? look)
    {
        if (look == null)
            return;
        Tween.PunchScale(
            look,
            new TweenArgs
            {
                X = 0.22f,
                Y = -0.2f,
                Time = 0.4f,
            }
        );
        PlaySound(ThingSounds.ClipOf("HoneyBeeSounds", "bee_jar_count_decrease"), oncePerStep: true);
    }

    internal static void Shake(SceneObject shaken, float time, int vibrato) =>
        shaken.DoShakePosition(time, new Vector3(0.2f, 0, 0), vibrato);

    // ---- Sounds and points ----

    /// <param name="oncePerStep">Keeps the clip from being heard again before the next step of the cascade.</param>
    internal void PlaySound(string? clip, float delay = 0, bool oncePerStep = false) =>
        StartRoutine(BoardSounds.PlayClip(clip, delay, oncePerStep));

    internal void AddPoints(int points) => Score.AddScore(points);
}
