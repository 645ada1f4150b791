using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads an advertising clip from its text: which pictures there are, how each moves, and what is said and heard at
/// which second. A text can only name pictures, sounds and texts of this game, so it is safe even if it comes from
/// outside. content/clips/README.md says how to write one.
/// </summary>
public sealed partial class ClipScript
{
    /// <summary>Seconds.</summary>
    public const float Length = 15;

    /// <summary>From this second on the card of the advertised game is shown.</summary>
    public const float CardAt = 11;

    private const int MostLetters = 20_000;

    /// <summary>The latest actor of each name. A later line may give the name to another one.</summary>
    private readonly Dictionary<string, ClipActor> named = [];

    private ClipScript() { }

    /// <summary>The advertised game, such as "MOTHPOST". Names of its pictures end with it.</summary>
    public string Game { get; private set; } = "";

    /// <summary>The first actor stands behind all others.</summary>
    public List<ClipActor> Actors { get; } = [];

    /// <summary>Ids of texts, each shown until the next one. An empty id only ends the text before it.</summary>
    public List<(float At, string Id)> Words { get; } = [];

    public List<(float At, string Name)> Sounds { get; } = [];

    /// <summary>Throws a <see cref="FormatException"/> that names the line.</summary>
    public static ClipScript Read(string text)
    {
        if (text.Length > MostLetters)
            throw new FormatException("A clip is not that long");
        var script = new ClipScript();
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            try
            {
                script.Take(words);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                throw new FormatException($"line {i + 1}: \"{lines[i].Trim()}\" is not understood", e);
            }
        }

        return script.Game.Length > 0 ? script : throw new FormatException("no line says whose clip it is");
    }

    /// <summary>Takes in one line, such as "game MOTHPOST", "3.2 sound coin" or "2.5 moth to 40,-60".</summary>
    private void Take(string[] words)
    {
        if (words[0] == "game")
        {
            Game = Name(words[1]);
            return;
        }

        var at = Number(words[0]);
        switch (words[1])
        {
            case "say":
                Words.Add((at, Name(words[2])));
                return;
            case "hush":
                Words.Add((at, ""));
                return;
            case "sound":
                Sounds.Add((at, Name(words[2])));
                return;
        }

        if (words[2] == "=")
            AddActor(at, words);
        else
            Move(named[words[1]], at, words);
    }

    /// <summary>
    /// Reads "0 moth = hero-MOTHPOST 170,172 at -460,60 turned 10". The last two words may be missing.
    /// </summary>
    private void AddActor(float at, string[] words)
    {
        var (picture, size, place) = (Name(words[3]), Pair(words[4]), Pair(words[6]));
        var actor = new ClipActor(at, picture, size, place);
        if (words.Length > 7)
            actor.Turn.Set(at, 0, Ease.Linear, new(Number(words[8])));
        named[words[1]] = actor;
        Actors.Add(actor);
    }

    /// <summary>Reads "2.5 moth to 40,-60 in 1.5 OutBack", and "3 moth as hero-PAWLAS" for another picture.</summary>
    private static void Move(ClipActor actor, float at, string[] words)
    {
        if (words[2] == "as")
        {
            actor.Looks.Add((at, Name(words[3])));
            return;
        }

        var length = words.Length > 5 ? Number(words[5]) : 0;
        var ease = Ease.InOutSine;
        if (words.Length > 6 && !Eases.TryParse(words[6], out ease))
            throw new FormatException(words[6]);
        switch (words[2])
        {
            case "to":
                actor.Place.Set(at, length, ease, Pair(words[3]));
                break;
            case "turn":
                actor.Turn.Set(at, length, ease, new(Number(words[3])));
                break;
            case "grow":
                actor.Size.Set(at, length, ease, Pair(words[3]));
                break;
            case "fade":
                actor.Alpha.Set(at, length, ease, new(Number(words[3])));
                break;
            case "hop":
                actor.Hops.Add((at, length, Number(words[3])));
                break;
            case "wobble":
                actor.Wobbles.Add((at, length, Number(words[3])));
                break;
            default:
                throw new FormatException(words[2]);
        }
    }

    /// <summary>The word itself, if it can be a name and not, for example, a path to a file.</summary>
    private static string Name(string word) => PlainName().IsMatch(word) ? word : throw new FormatException(word);

    private static float Number(string word)
    {
        var number = float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);
        return MathF.Abs(number) < 5000 ? number : throw new FormatException(word);
    }

    /// <summary>Reads "3,4". A single number stands for both.</summary>
    private static Vector2 Pair(string word)
    {
        var parts = word.Split(',');
        return new Vector2(Number(parts[0]), Number(parts[^1]));
    }

    [GeneratedRegex("^[A-Za-z0-9_-]+$")]
    private static partial Regex PlainName();
}
