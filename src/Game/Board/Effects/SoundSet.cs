using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A set of sounds of one kind of object: what the code calls them, and the clips.</summary>
public sealed class SoundSet : Component
{
    /// <summary>Entries "name=clip", or only the name when the clip is called the same.</summary>
    public List<string> Clips = [];

    public string? GetSound(string name)
    {
        foreach (var entry in Clips)
        {
            var split = entry.IndexOf('=');
            if (split < 0 ? entry == name : entry.AsSpan(0, split).SequenceEqual(name))
                return split < 0 ? entry : entry[(split + 1)..];
        }

        return null;
    }
}
