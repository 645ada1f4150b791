using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Some clips have several takes, so that a sound that is heard often does not tire.</summary>
internal sealed class TakeChoice
{
    private readonly Dictionary<string, int> lastTakes = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Any of the clip's takes but the one heard last.</summary>
    internal int Next(string clip)
    {
        var takes = SoundLibrary.TakesOf(clip);
        if (takes == 1)
            return 0;
        var next = lastTakes.TryGetValue(clip, out var last) ? AnyBut(last, takes) : Random.Shared.Next(takes);
        lastTakes[clip] = next;
        return next;
    }

    private static int AnyBut(int last, int takes)
    {
        // One number fewer than there are takes. The last take is passed over: from there on, numbers move up by one.
        var number = Random.Shared.Next(takes - 1);
        return number < last ? number : number + 1;
    }
}
