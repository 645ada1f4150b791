using System.Diagnostics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Plays clips on the sound device, and looks after the device while the game runs.</summary>
internal sealed class SoundPlayer(ClipMaker clips) : ISoundOutput
{
    // More at once than this is only noise, and devices have a limit of their own.
    private const int MaxVoices = 48;

    // Paused sounds need this long to fade and leave the device. Stopping the device earlier clicks, and the rest is
    // heard on the return.
    private static readonly TimeSpan FadingTime = TimeSpan.FromSeconds(0.3);

    private readonly TakeChoice takes = new();
    private readonly List<ClipVoice> voices = [];
    private readonly SoundDevice device = new();

    /// <summary>Runs while the game rests.</summary>
    private readonly Stopwatch restingTime = new();

    /// <summary>Makes the clips of the game ready, and plays them.</summary>
    internal static SoundPlayer Start()
    {
        var clips = new ClipMaker(new ComputerSound());
        clips.PreloadSounds();
        return new SoundPlayer(clips);
    }

    public ISoundInstance? Play(string clip, float volume, bool loop)
    {
        if (clips.Gate.IsSilent || voices.Count >= MaxVoices)
            return null;
        // Music waits for a device. A sound that is heard once would come too late.
        if (!loop && !clips.Gate.HasDevice)
            return null;
        var voice = new ClipVoice(clips, clip, takes.Next(clip), volume, loop);
        voices.Add(voice);
        voice.TryStart();
        return voice;
    }

    /// <summary>Once a frame: voices whose clip was not ready at their start begin as soon as it is.</summary>
    /// <param name="isPaused">The game rests, and all that sounds with it.</param>
    internal void Update(bool isPaused)
    {
        if (isPaused)
            restingTime.Start();
        else
            restingTime.Reset();
        if (!clips.Gate.IsSilent)
            UpdateDevice();

        for (var i = voices.Count - 1; i >= 0; i--)
        {
            voices[i].TryStart();
            if (voices[i].IsOver)
                RemoveVoice(voices[i]);
        }
    }

    private void UpdateDevice()
    {
        device.SetPaused(restingTime.Elapsed >= FadingTime);
        if (device.TryRecover())
            voices.ForEach(voice => voice.PlayAgain());
    }

    /// <summary>The device is about to be closed.</summary>
    internal void ShutDown() => clips.Gate.Close();

    private void RemoveVoice(ClipVoice voice)
    {
        voice.Release();
        voices.Remove(voice);
        var isStillHeard = voices.Exists(other => other.Clip == voice.Clip);
        if (SoundLibrary.IsMusic(voice.Clip) && !isStillHeard)
            clips.Unload(voice.Clip);
    }
}
