using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boss as players see him: whether he is there, where things fly that hit him, and how that looks.
/// </summary>
public sealed class BossFigure : BoardPart
{
    /// <summary>The level's screen has him in every level, and hides him where there is no boss.</summary>
    private SceneObject? character;

    /// <summary>Called as the play of each level starts, also where he is hidden.</summary>
    internal void SetCharacter(SceneObject? troll) => character = troll;

    internal bool IsVisible => character != null && character.ActiveInTree;

    /// <summary>His movements and his voice; none while he is not to be seen.</summary>
    internal static BossAnimations? Animations
    {
        get
        {
            var boss = BossAnimations.Instance;
            return boss != null && boss.Object.ActiveInTree ? boss : null;
        }
    }

    /// <summary>Whatever flies at him flies there.</summary>
    internal Vector3 Face
    {
        get
        {
            var boss = BossAnimations.Instance;
            if (boss != null && boss.Object.Find("figure/head/face") is { } face)
                return face.Position;
            return character == null ? Vector3.Zero : character.Position;
        }
    }

    /// <summary>Shows particles on his face.</summary>
    internal void ShowHit(string particles, SceneObject? parent)
    {
        if (character == null)
            return;
        var hit = ParticleSpawner.ParticlePool.Spawn(particles, parent, Face with { Z = -1 });
        if (hit != null)
            hit.LocalScale = Vector3.One;
    }
}
