using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Makes clips from their recipes, music when it is first wanted and all else from the start on, and hands them to the
/// sound device. All this happens on other threads; a short clip takes about a millisecond.
/// </summary>
internal sealed class ClipMaker(ISoundHardware hardware)
{
    private readonly ConcurrentDictionary<(string Clip, int Take), Task<SoundEffect?>> clips = new();

    /// <summary>The way into the sound device.</summary>
    internal ClipGate Gate { get; } = new(hardware);

    /// <summary>Makes all clips but music in the background, the shortest first, so that most are ready soon.</summary>
    internal void PreloadSounds() => Task.Run(MakeAll);

    private async Task MakeAll()
    {
        await Gate.WaitForDevice();
        var shortestFirst = SoundLibrary.All.Where(clip => !SoundLibrary.IsMusic(clip)).OrderBy(SoundLibrary.LengthOf);
        foreach (var clip in shortestFirst)
            for (var take = 0; take < SoundLibrary.TakesOf(clip); take++)
            {
                if (Gate.IsSilent)
                    return;
                await Get(clip, take);
            }
    }

    /// <param name="take">Which of the clip's recordings: they differ a little.</param>
    /// <returns>None if the clip cannot be made, or the game is silent.</returns>
    internal Task<SoundEffect?> Get(string clip, int take) =>
        clips.GetOrAdd(KeyOf(clip, take), _ => Task.Run(() => Make(clip, take)));

    private static (string, int) KeyOf(string clip, int take) => (clip.ToUpperInvariant(), take);

    private SoundEffect? Make(string clip, int take)
    {
        try
        {
            if (Gate.IsSilent || SoundLibrary.Render(clip, take) is not { } made)
                return null;
            return Gate.Load(MemoryMarshal.AsBytes(made.Samples.AsSpan()).ToArray());
        }
        catch (NoAudioHardwareException e)
        {
            Gate.GoSilent(e);
            return null;
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"Sound \"{clip}\" cannot be made: {e.GetBaseException().Message}");
            return null;
        }
    }

    /// <summary>Forgets a piece of music that is no longer heard: it may take 12 megabytes.</summary>
    internal void Unload(string clip)
    {
        for (var take = 0; take < SoundLibrary.TakesOf(clip); take++)
        {
            var key = KeyOf(clip, take);
            if (clips.TryGetValue(key, out var made) && made.IsCompleted && clips.TryRemove(key, out _))
                made.Result?.Dispose();
        }
    }
}
