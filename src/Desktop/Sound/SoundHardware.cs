using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>The device on which clips are played: one of the computer, or one that a test makes up.</summary>
internal interface ISoundHardware
{
    /// <summary>
    /// Whether there may be no device until one is connected while the game runs. Then no clip may be loaded before
    /// <see cref="CanBeOpened"/> has found one.
    /// </summary>
    bool MayBeMissing { get; }

    bool CanBeOpened();

    /// <summary>Hands a clip to the device. The first clip also opens the device, which may take seconds.</summary>
    /// <param name="samples">Of 16 bits each.</param>
    SoundEffect? Load(byte[] samples);
}

/// <summary>Headphones, loudspeakers and the like.</summary>
internal sealed class ComputerSound : ISoundHardware
{
    /// <summary>
    /// A computer with Windows may have no device until headphones are connected. The graphics library looks only once,
    /// when the first clip is loaded, and stays silent for good if there is none.
    /// </summary>
    public bool MayBeMissing => OperatingSystem.IsWindows();

    public bool CanBeOpened() => SoundDevice.CanBeOpened();

    public SoundEffect? Load(byte[] samples) => new(samples, SoundClip.SampleRate, AudioChannels.Mono);
}
