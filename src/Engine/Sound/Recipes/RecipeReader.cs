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

    /// <summary>The instrument that gets the next voices.</summary>
    private List<SoundVoice> current = [];

    internal SoundRecipe Read(string text)
    {
        recipe.Instruments[""] = current;
        var tuneReader = new TuneReader(tune, recipe.Instruments);
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var line = WithoutComment(lines[i]).Trim();
            var number = i + 1;
            if (line.Length > 0 && ReadLine(line, number, tuneReader) is { } fault)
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

    private string? ReadLine(string line, int number, TuneReader tuneReader)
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
                return tuneReader.ReadPart(rest);
            case "play":
                return tuneReader.ReadPlay(rest, number);
            case "|":
                return tuneReader.ReadMoreNotes(rest);
            case "chords":
                return tuneReader.ReadChords(rest);
            case "loop":
                recipe.Loop = true;
                return null;
            // The sound library has made one recipe for each of the values in this line.
            case "with":
                return null;
            default:
                return ReadSetting(keyword, words);
        }
    }

    // ---- Settings of the whole recipe ----

    /// <summary>Values beyond what sounds sensible are moved to the limit.</summary>
    private string? ReadSetting(string keyword, string[] words)
    {
        switch (keyword)
        {
            case "level":
                return ReadNumbers(words, most: 1, (level, _) => recipe.Level = Math.Clamp(level, -60, 0));
            case "takes":
                return ReadNumbers(words, most: 1, (takes, _) => recipe.Takes = Math.Clamp((int)takes, 1, 8));
            case "tempo":
                return ReadNumbers(words, most: 1, (beats, _) => tune.BeatLength = 60 / Math.Clamp(beats, 10, 2000));
            case "room":
                return ReadNumbers(words, most: 2, SetRoom);
            case "echo":
                return ReadNumbers(words, most: 2, SetEcho);
            default:
                return $"unknown word \"{keyword}\"";
        }
    }

    private void SetRoom(float share, float? seconds) =>
        recipe.Room = new SoundRoom(Math.Clamp(share, 0, 1), Math.Clamp(seconds ?? 1, 0.05f, 8));

    private void SetEcho(float gap, float? share) =>
        recipe.Echo = new SoundEcho(Math.Clamp(gap, 0.01f, 2), Math.Clamp(share ?? 0.4f, 0, 0.9f));

    /// <param name="words">The keyword, and one or two numbers.</param>
    /// <param name="set">Gets the first number, and the second one if there is any.</param>
    private static string? ReadNumbers(string[] words, int most, Action<float, float?> set)
    {
        var numbers = words.Skip(1).Select(RecipeWord.ParseNumber).ToArray();
        if (numbers.Length == 0 || numbers.Length > most || numbers.Contains(float.NaN))
            return $"\"{words[0].TrimEnd(':')}\" needs 1 to {most} numbers";
        set(numbers[0], numbers.Length > 1 ? numbers[1] : null);
        return null;
    }

    // ---- Instruments ----

    private string? ReadVoice(string[] words)
    {
        if (
            words.Length < 2
            || !Enum.TryParse<SoundWave>(words[1], ignoreCase: true, out var wave)
            || !Enum.IsDefined(wave)
        )
            return $"a voice is one of {string.Join(", ", Enum.GetNames<SoundWave>()).ToLowerInvariant()}";
        var voice = new SoundVoice { Wave = wave };
        string? fault = null;
        foreach (var word in words.Skip(2))
        {
            var (name, value) = RecipeWord.SplitSetting(word);
            var faultOfWord = VoiceSettings.Set(voice, name, value);
            fault ??= faultOfWord;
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
}
