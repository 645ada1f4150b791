namespace Pelloria.Engine;

/// <summary>
/// Reads the lines of a recipe that say what its instruments play. Each method returns what is wrong with its line, or
/// null. What it has understood is heard all the same.
/// </summary>
/// <param name="tune">Gets the notes and chords.</param>
/// <param name="instruments">Those above the line that is read.</param>
internal sealed class TuneReader(SoundTune tune, Dictionary<string, List<SoundVoice>> instruments)
{
    /// <summary>Notes that can be written by one name, such as [refrain].</summary>
    private readonly Dictionary<string, string> parts = [];

    internal string? ReadPart(string rest)
    {
        var colon = rest.IndexOf(':');
        if (colon <= 0)
            return "write: part NAME: notes";
        parts[rest[..colon].Trim()] = rest[(colon + 1)..];
        return null;
    }

    /// <summary>"bells step=0.5 volume=0.7: C5 E5", or only ": C5 E5" for the voices above all instruments.</summary>
    internal string? ReadPlay(string rest, int number)
    {
        var colon = rest.IndexOf(':');
        if (colon < 0)
            return "write: play INSTRUMENT: notes";
        var head = rest[..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var name = head.Length > 0 && !head[0].Contains('=') ? head[0] : "";
        if (!instruments.TryGetValue(name, out var voices) || voices.Count == 0)
            return $"no instrument \"{name}\" above this line";

        var line = new TuneLine(name, number);
        string? fault = null;
        foreach (var word in head.Where(word => word.Contains('=')))
        {
            var faultOfWord = ReadSetting(line, word);
            fault ??= faultOfWord;
        }

        line.Notes.AddRange(SplitNotes(rest[(colon + 1)..]));
        tune.Lines.Add(line);
        return fault;
    }

    private static string? ReadSetting(TuneLine line, string word)
    {
        var (name, text) = RecipeWord.SplitSetting(word);
        var value = RecipeWord.ParseNumber(text);
        if (float.IsNaN(value))
            return $"\"{word}\" has no number";
        switch (name)
        {
            case "step":
                line.Step = Math.Clamp(value, 0.01f, 64);
                return null;
            case "volume":
                line.Volume = value;
                return null;
            case "octave":
                line.Octave = (int)value;
                return null;
            case "hold":
                line.Hold = value;
                return null;
            default:
                return $"unknown setting \"{word}\"";
        }
    }

    /// <summary>The notes of the line above go on.</summary>
    internal string? ReadMoreNotes(string rest)
    {
        if (tune.Lines.Count == 0)
            return "there is no line to carry on";
        tune.Lines[^1].Notes.AddRange(SplitNotes(rest));
        return null;
    }

    /// <summary>"C Am F G", or "beats=2: C Am F G".</summary>
    internal string? ReadChords(string rest)
    {
        var colon = rest.IndexOf(':');
        if (colon >= 0)
        {
            var (name, value) = RecipeWord.SplitSetting(rest[..colon].Trim());
            var beats = name == "beats" ? RecipeWord.ParseNumber(value) : 0;
            if (beats is not (> 0 and < 1000))
                return "write: chords beats=4: C Am F G";
            tune.ChordBeats = beats;
        }

        string? fault = null;
        var chords = colon < 0 ? rest : rest[(colon + 1)..];
        foreach (var word in SplitNotes(chords))
            if (SoundChord.TryParse(word, out var chord))
                tune.Chords.Add(chord);
            else
                fault ??= $"unknown chord \"{word}\"";
        return fault;
    }

    /// <summary>Splits notes at blanks and puts parts in the place of their names.</summary>
    private IEnumerable<string> SplitNotes(string text, int depth = 0)
    {
        // Parts may hold others; two that hold each other end here.
        const int deepest = 8;
        foreach (var word in text.Split((char[])[' ', '\t', '|'], StringSplitOptions.RemoveEmptyEntries))
        {
            var isName = word[0] == '[' && word[^1] == ']';
            if (isName && depth < deepest && parts.TryGetValue(word[1..^1], out var part))
                foreach (var inner in SplitNotes(part, depth + 1))
                    yield return inner;
            else
                yield return word;
        }
    }
}
