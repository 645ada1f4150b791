using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What blasts sound like.</summary>
public partial class GamePlay
{
    /// <summary>Ghosts sound in their own way.</summary>
    private void SoundStripe(SceneObject? stripe) => powerBlastSounds(true, HasChild(stripe, BoardObject.Ghost) ? 1 : 0);

    private void SoundWrapper(SceneObject? wrapper) => powerBlastSounds(false, HasChild(wrapper, BoardObject.WrapperGhost) ? 1 : 0);

    /// <param name="powerType">1 when a ghost goes off.</param>
    public void powerBlastSounds(bool isStripe, int powerType)
    {
        var sounds = GamePlaySounds.instance;
        StartClip((isStripe, powerType != 0) switch
        {
            (true, true) => sounds.goodies_stripe,
            (true, false) => sounds.StripeBlastClip5,
            (false, true) => sounds.goodies_blast,
            (false, false) => sounds.WrapBlastClip,
        });
    }

    /// <summary>The next special that is made is heard.</summary>
    public void trophySoundEnabel() => powerGenerated = false;
}
