using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Clips that animations and buttons of a template play.</summary>
public sealed class CalledSounds : Component
{
    [Names(NameOf.Sound)]
    public string Clip = "",
        SecondClip = "";

    /// <summary>Off: <see cref="PlayAudioClip"/> is silent.</summary>
    public bool PlaysCalledClips = true;

    public void PlayClip() => Object.PlaySound(Clip);

    public void PlaySecondClip() => Object.PlaySound(SecondClip);

    /// <summary>For animations, which name the clip.</summary>
    public void PlayAudioClip(string clip)
    {
        if (PlaysCalledClips)
            Object.PlaySound(clip);
    }
}
