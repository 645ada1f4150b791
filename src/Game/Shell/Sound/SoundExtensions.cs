using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays single sounds, if the player has sounds on.</summary>
public static class SoundExtensions
{
    public static SoundSource? GetSoundSource(this SceneObject target) => target.Get<SoundSource>();

    /// <returns>Whether it was played: not without a source or clip, nor while the player has sounds off.</returns>
    public static bool PlaySound(this SceneObject? target, string? clip)
    {
        if (target == null)
            return false;
        var source = target.GetSoundSource();
        if (source == null && !string.IsNullOrEmpty(clip))
            Log.WarnOnce($"\"{target.Name}\" has no source for the sound \"{clip}\"");
        return PlaySound(source, clip);
    }

    public static bool PlaySound(this SoundSource? source, string? clip)
    {
        if (source == null || string.IsNullOrEmpty(clip) || !AudioManager.IsSoundOn)
            return false;
        source.PlayOnce(clip);
        return true;
    }
}
