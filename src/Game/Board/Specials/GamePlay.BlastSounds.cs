namespace Pelloria.Game;

/// <summary>What blasts sound like.</summary>
public partial class GamePlay
{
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
