using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// Reads a recipe file line by line. Each method that reads a line returns what is wrong with it, or null.
/// </summary>
/// <param name="file">Its name for messages.</param>
/// <param name="report">Hears of damaged lines.</param>
/// <param name="findRecipe">Finds other recipes whose instruments are used.</param>
internal sealed class RecipeReader(string file, Action<string> report, Func<string, SoundRecipe?> findRecipe)
{
    private readonly SoundRecipe recipe = new();
    private readonly SoundTune tune = new();

    /// <summary>Notes that can be written by one name, such as [refrain].</summary>
    private readonly Dictionary<string, string> parts = [];

    /// <summary>The instrument that gets the next voices.</summary>
    private List<SoundVoice> current = [];

    internal SoundRecipe Read(string text)
    {
        recipe.Instruments[""] = current;
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = WithoutComment(lines[i]).Trim();
            var number = i + 1;
            if (line.Length > 0 && ReadLine(line, number) is { } fault)
                Report(number, fault);
        }

        tune.Arrange(recipe, Report);
        return recipe;
    }

    private void Report(int line, string fault) => report($"{file}:{line}: {fault}");

    private static string WithoutComment(string line)
    {
        // A # behind a letter is a sharp note.
        for (var i = 0; i < line.Length; i++)
            if (line[i] == '#' && (i == 0 || char.IsWhiteSpace(line[i - 1])))
                return line[..i];
        return line;
    }

    private string? ReadLine(string line, int number)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var keyword = words[0].TrimEnd(':');
        var rest = line[keyword.Length..].Trim();
        switch (keyword)
        {
            case "voice":
                return ReadVoice(words);
            case "instrument":
                return ReadInstrument(words);
            case "use":
                return ReadUse(words);
            case "part":
                return ReadPart(rest);
            case "play":
                return ReadPlay(rest, number);
            case "|":
                return ReadMoreNotes(rest);
            case "chords":
                return ReadChords(rest);
            case "loop":
                recipe.Loop = true;
                return null;
            // The sound library has made one recipe for each of the values in this line.
            case "with":
                return null;
            default:
                return ReadNumbers(keyword, words);
        }
    }

    // ---- Numbers ----

    private string? ReadNumbers(string keyword, string[] words)
    {
        var most = keyword is "room" or "echo" ? 2 : 1;
        var numbers = words.Skip(1).Select(Number).ToArray();
        var areSound = numbers.Length > 0 && numbers.Length <= most && !numbers.Contains(float.NaN);
        var first = areSound ? numbers[0] : 0;
        float? second = areSound && numbers.Length > 1 ? numbers[1] : null;
        switch (keyword)
        {
            case "level" or "takes" or "tempo" or "room" or "echo" when !areSound:
                return $"\"{keyword}\" needs 1 to {most} numbers";
            case "level":
                recipe.Level = Math.Clamp(first, -60, 0);
                return null;
            case "takes":
                recipe.Takes = Math.Clamp((int)first, 1, 8);
                return null;
            case "tempo":
                tune.BeatLength = 60 / Math.Clamp(first, 10, 2000);
                return null;
            case "room":
                recipe.Room = new SoundRoom(Math.Clamp(first, 0, 1), Math.Clamp(second ?? 1, 0.05f, 8));
                return null;
            case "echo":
                recipe.Echo = new SoundEcho(Math.Clamp(first, 0.01f, 2), Math.Clamp(second ?? 0.4f, 0, 0.9f));
                return null;
            default:
                return $"unknown word \"{keyword}\"";
        }
    }

    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : float.NaN;

    // ---- Instruments ----

    private string? ReadVoice(string[] words)
    {
        if (words.Length < 2 || !Enum.TryParse<SoundWave>(words[1], true, out var wave) || !Enum.IsDefined(wave))
            return $"a voice is one of {string.Join(", ", Enum.GetNames<SoundWave>()).ToLowerInvariant()}";
        var voice = new SoundVoice { Wave = wave };
        string? fault = null;
        foreach (var word in words.Skip(2))
        {
            var (name, value) = SplitSetting(word);
            fault = VoiceSettings.Set(voice, name, value) ?? fault;
        }

        current.Add(voice);
        return fault;
    }

    private string? ReadInstrument(string[] words)
    {
        if (words.Length != 2)
            return "an instrument has one name";
        if (!recipe.Instruments.TryGetValue(words[1], out var instrument))
            recipe.Instruments[words[1]] = instrument = [];
        current = instrument;
        return null;
    }

    /// <summary>"use bells" or "use bells as high".</summary>
    private string? ReadUse(string[] words)
    {
        var isWhole = words.Length == 2 || (words.Length == 4 && words[2] == "as");
        if (!isWhole)
            return "write: use RECIPE as NAME";
        if (findRecipe(words[1]) is not { } found)
            return $"no recipe \"{words[1]}\"";
        recipe.Instruments[words[^1]] = [.. found.Instruments.Values.SelectMany(voices => voices)];
        return null;
    }

    /// <summary>"length=0.3" as name and value; a word without a value is a name.</summary>
    private static (string Name, string Value) SplitSetting(string word)
    {
        var split = word.IndexOf('=');
        return split > 0 ? (word[..split], word[(split + 1)..]) : (word, "");
    }

    // ---- Tunes ----

    private string? ReadPart(string rest)
    {
        var colon = rest.IndexOf(':');
        if (colon <= 0)
            return "write: part NAME: notes";
        parts[rest[..colon].Trim()] = rest[(colon + 1)..];
        return null;
    }

    /// <summary>"bells step=0.5 volume=0.7: C5 E5", or only ": C5 E5" for the voices above all instruments.</summary>
    private string? ReadPlay(string rest, int number)
    {
        var colon = rest.IndexOf(':');
        if (colon < 0)
            return "write: play INSTRUMENT: notes";
        var head = rest[..colon].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var name = head.Length > 0 && !head[0].Contains('=') ? head[0] : "";
        if (!recipe.Instruments.TryGetValue(name, out var voices) || voices.Count == 0)
            return $"no instrument \"{name}\" above this line";

        var line = new TuneLine(name, number);
        string? fault = null;
        foreach (var word in head.Where(word => word.Contains('=')))
            fault = ReadSetting(line, word) ?? fault;
        line.Notes.AddRange(SplitNotes(rest[(colon + 1)..]));
        tune.Lines.Add(line);
        return fault;
    }

    private static string? ReadSetting(TuneLine line, string word)
    {
        var (name, text) = SplitSetting(word);
        var value = Number(text);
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
    private string? ReadMoreNotes(string rest)
    {
        if (tune.Lines.Count == 0)
            return "there is no line to carry on";
        tune.Lines[^1].Notes.AddRange(SplitNotes(rest));
        return null;
    }

    /// <summary>"C Am F G", or "beats=2: C Am F G".</summary>
    private string? ReadChords(string rest)
    {
        var colon = rest.IndexOf(':');
        if (colon >= 0)
        {
            var (name, value) = SplitSetting(rest[..colon].Trim());
            var beats = name == "beats" ? Number(value) : 0;
            if (beats is not (> 0 and < 1000))
                return "write: chords beats=4: C Am F G";
            tune.ChordBeats = beats;
        }

        string? fault = null;
        foreach (var word in SplitNotes(rest[(colon + 1)..]))
            if (SoundChord.TryParse(word, out var chord))
                tune.Chords.Add(chord);
            else
                fault = $"unknown chord \"{word}\"";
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
