using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sounds of an egg from which something hatches, for its animations to call.</summary>
public sealed class EggSounds : Component
{
    [Names(NameOf.Sound)]
    public string ShakingSound = "",
        AppearSound = "";

    public void PlayShakingSound() => Object.PlaySound(ShakingSound);

    public void PlayAppearSound() => Object.PlaySound(AppearSound);
}
