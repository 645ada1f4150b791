using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps splashes and sounds from piling up when many sweets land in jars and bags: in a cascade step, each jar
/// splashes once.
/// </summary>
public sealed class JarSplashes : BoardPart
{
    [PerStep]
    private readonly List<SceneObject> splashedJars = [];

    /// <summary>Something has landed in any jar or bag.</summary>
    [PerStep]
    private bool hasAnyLanded;

    /// <summary>Something lands in a jar.</summary>
    /// <returns>Whether the jar splashes: only the first time.</returns>
    internal bool TrySplash(SceneObject jar)
    {
        hasAnyLanded = true;
        return splashedJars.AddOnce(jar);
    }

    /// <summary>Something lands in a bag. All bags share one sound.</summary>
    /// <returns>Whether it is to be played: only when nothing else has landed before.</returns>
    internal bool TryBagSound()
    {
        var isFirst = !hasAnyLanded;
        hasAnyLanded = true;
        return isFirst;
    }

    /// <summary>What lands next splashes and is heard, even in the same step.</summary>
    internal void Reset()
    {
        hasAnyLanded = false;
        splashedJars.Clear();
    }
}
