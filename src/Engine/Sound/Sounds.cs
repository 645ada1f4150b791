namespace Pelloria.Engine;

/// <summary>What holds for all sounds of the game.</summary>
public static class Sounds
{
    public static float Volume
    {
        get => Stage.Current.Service<SoundService>().Volume;
        set => Stage.Current.Service<SoundService>().Volume = value;
    }

    /// <summary>Of music alone. Whatever repeats counts as music.</summary>
    public static float MusicVolume
    {
        get => Stage.Current.Service<SoundService>().MusicVolume;
        set => Stage.Current.Service<SoundService>().MusicVolume = value;
    }
}
