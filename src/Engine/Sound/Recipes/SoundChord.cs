using System.Diagnostics.CodeAnalysis;

namespace Pelloria.Engine;

/// <summary>A chord such as "C", "F#m" or "G7", around the middle of the piano.</summary>
internal sealed class SoundChord
{
    /// <summary>G3, as the number of a note: the root of each chord is the first such tone from here on.</summary>
    private const int LowestRoot = 55;

    /// <summary>What stands behind the root in its name, and the tones in semitones above the root.</summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["9"] = [0, 4, 10, 14],
        ["add9"] = [0, 4, 7, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["dim"] = [0, 3, 6],
        ["aug"] = [0, 4, 8],
    };

    private readonly int root;
    private readonly int[] tones;

    private SoundChord(int root, int[] tones)
    {
        this.root = root;
        this.tones = tones;
    }

    /// <summary>The numbers of all its notes.</summary>
    internal IEnumerable<int> All => tones.Select(t => root + t);

    /// <summary>1 is the root; past the last tone it goes on an octave higher.</summary>
    internal int Tone(int number) =>
        root + tones[(number - 1) % tones.Length] + (number - 1) / tones.Length * Notes.InOctave;

    /// <summary>Reads the name of a root, and behind it one of the <see cref="Kinds"/>.</summary>
    internal static bool TryParse(string text, [NotNullWhen(true)] out SoundChord? chord)
    {
        chord = null;
        if (!Notes.TryParseStep(text, out var step, out var used) || !Kinds.TryGetValue(text[used..], out var tones))
            return false;
        var root = step;
        while (root < LowestRoot)
            root += Notes.InOctave;
        chord = new SoundChord(root, tones);
        return true;
    }
}
