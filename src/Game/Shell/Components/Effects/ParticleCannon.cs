using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fires a burst of particles each time it is told to: a copy of the shot, so that several can be seen at once.
/// </summary>
public sealed class ParticleCannon : Component
{
    /// <summary>Seconds after which the last particle of a shot has gone.</summary>
    private const float ShotTime = 5;

    /// <summary>Hidden in the template; has the particles.</summary>
    public SceneObject? Shot;

    public void Fire()
    {
        if (Shot == null)
            return;
        var shot = Shot.Copy(Shot.Parent);
        shot.Position = Shot.Position;
        shot.SetActive(true);
        Destroy(shot, ShotTime);
    }
}
