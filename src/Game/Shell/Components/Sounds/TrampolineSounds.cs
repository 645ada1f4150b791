using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sounds of a trampoline, for its animations to call.</summary>
public sealed class TrampolineSounds : Component
{
    [Names(NameOf.Sound)]
    public string DownSound = "",
        UpSound = "";

    public void PlayDownSound() => Object.PlaySound(DownSound);

    public void PlayUpSound() => Object.PlaySound(UpSound);
}
