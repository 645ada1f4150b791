using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The figure's animation "Yawn" calls <see cref="Yawn"/> in the moment in which it is to be heard.</summary>
public sealed class BigWormYawn : Component
{
    public void Yawn()
    {
        if (BigWormSounds.Instance != null && Object.Parent is { } worm)
            worm.GetOrAdd<SoundSource>().PlaySound(BigWormSounds.Instance.BigYawn);
    }
}
