using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The sounds of one kind of thing. The code asks for them by names of its own, such as "bee_jar_count_decrease".
/// </summary>
public sealed class SoundSet : Component
{
    /// <summary>Entries "name=clip", or only the name when the clip is called the same.</summary>
    public List<string> Clips = [];

    public string? GetSound(string name)
    {
        foreach (var entry in Clips)
        {
            var parts = entry.Split('=', 2);
            if (parts[0] == name)
                return parts[^1];
        }

        return null;
    }
}
