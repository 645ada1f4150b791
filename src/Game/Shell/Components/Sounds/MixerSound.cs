using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays the clip that its object's sound source has.</summary>
public sealed class MixerSound : Component
{
    public void PlayMixerSound()
    {
        var source = Object.GetSoundSource();
        if (source != null && AudioManager.IsSoundOn)
            source.Play();
    }
}
