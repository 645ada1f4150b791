using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Changes how an object of the scene is drawn, with all that lies below it.</summary>
public static class SceneExtensions
{
    public static void SetLayerRecursively(this SceneObject? target, int layer)
    {
        if (target != null)
            target.SetLayer(layer, withChildren: true);
    }

    /// <summary>Shows an object by fading it in.</summary>
    public static void FadeIn(this SceneObject part, float time)
    {
        var look = part.GetOrAdd<GroupAlpha>();
        look.Alpha = 0;
        part.SetActive(true);
        look.DoFade(1, time);
    }

    /// <summary>
    /// Lets all particle effects of an object run out: no new particles come, and those that are seen end by
    /// themselves.
    /// </summary>
    public static void StopEffects(this SceneObject target)
    {
        foreach (var effect in target.GetAllInChildren<ParticleView>(withInactive: true))
            effect.Stop();
    }
}
