using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// A clip that the game plays. It begins as soon as the clip has been made and there is a device.
/// </summary>
internal sealed class ClipVoice(ClipMaker clips, string name, int take, float startVolume, bool loop) : ISoundInstance
{
    /// <summary>The clip, or its making; none before it is wanted.</summary>
    private Task<SoundEffect?>? clip;

    /// <summary>What the device plays; none before the beginning.</summary>
    private SoundEffectInstance? instance;
    private float volume = startVolume;
    private bool paused;
    private bool stopped;

    internal string Clip => name;

    /// <summary>A loop that is silent has only lost its device: <see cref="PlayAgain"/> follows.</summary>
    internal bool IsOver => stopped || (!loop && instance is { State: SoundState.Stopped });

    public float Volume
    {
        set
        {
            volume = value;
            Try(() =>
            {
                if (instance is not null)
                    instance.Volume = Math.Clamp(volume, 0, 1);
            });
        }
    }

    public void Pause()
    {
        paused = true;
        Try(() => instance?.Pause());
    }

    public void Resume()
    {
        paused = false;
        // One that has ended would begin again.
        Try(() =>
        {
            if (instance is { State: SoundState.Paused })
                instance.Resume();
        });
    }

    public void Stop()
    {
        stopped = true;
        Try(() => instance?.Stop());
    }

    /// <summary>Called in every frame: begins to play once that is possible.</summary>
    internal void TryStart()
    {
        if (instance is not null || stopped || paused || !clips.Gate.HasDevice)
            return;
        clip ??= clips.Get(name, take);
        if (!clip.IsCompleted)
            return;
        Try(() =>
        {
            if (clip.Result is { } effect)
                Start(effect);
            else
                stopped = true;
        });
    }

    private void Start(SoundEffect effect)
    {
        instance = effect.CreateInstance();
        instance.IsLooped = loop;
        instance.Volume = Math.Clamp(volume, 0, 1);
        instance.Play();
    }

    /// <summary>
    /// Another device has been opened. If the one before was lost, all that was heard has stopped: what loops begins
    /// again.
    /// </summary>
    internal void PlayAgain() =>
        Try(() =>
        {
            if (!loop || stopped || instance is not { State: SoundState.Stopped })
                return;
            // It has stopped already, but it only gives its place in the device back when it is told to stop. Without
            // that it could not begin again.
            instance.Stop();
            instance.Play();
            if (paused)
                instance.Pause();
        });

    internal void Release() => Try(() => instance?.Dispose());

    /// <summary>
    /// Does something with the device, which the sound library may refuse: there is no device, which silences the game,
    /// or it has no room for another sound, which only ends this one.
    /// </summary>
    private void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
            when (e is NoAudioHardwareException or InstancePlayLimitException or InvalidOperationException)
        {
            stopped = true;
            if (e is NoAudioHardwareException)
                clips.Gate.GoSilent(e);
        }
    }
}
