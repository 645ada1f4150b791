using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a big worm yawn aloud. The animation "Yawn" of its figure calls <see cref="Yawn"/> in the moment in which it is
/// to be heard.
/// </summary>
public sealed class BigWormYawn : Component
{
    public void Yawn()
    {
        if (BigWormSounds.Instance != null && Object.Parent is { } worm)
            worm.GetOrAdd<SoundSource>().PlaySound(BigWormSounds.Instance.Yawn);
    }
}
