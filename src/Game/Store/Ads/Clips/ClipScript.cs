using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A clip as text: which pictures are there, what each does when, and what is said and heard. It names pictures, sounds and texts
/// of this game and can do nothing else, so it may also come from outside. How to write one stands in content/clips.
/// </summary>
public sealed partial class ClipScript
{
    /// <summary>Seconds; from <see cref="CardAt"/> on the card of the game is shown.</summary>
    public const float Length = 15, CardAt = 11;

    private const int MostLetters = 20_000;

    private readonly Dictionary<string, ClipActor> named = [];

    private ClipScript()
    {
    }

    /// <summary>The game that it is about: the names of its pictures end with it.</summary>
    public string Game { get; private set; } = "";

    /// <summary>The first one stands behind all others.</summary>
    public List<ClipActor> Actors { get; } = [];

    /// <summary>Ids of texts; empty ends the one before.</summary>
    public List<(float At, string Id)> Words { get; } = [];

    public List<(float At, string Name)> Sounds { get; } = [];

    /// <summary>Throws a <see cref="FormatException"/> that names the line.</summary>
    public static ClipScript Read(string text)
    {
        if (text.Length > MostLetters) throw new FormatException("A clip is not that long");
        var script = new ClipScript();
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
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
        {
            var actor = new ClipActor(at, Name(words[3]), Pair(words[4]), Pair(words[6]));
            if (words.Length > 7) actor.Turn.Set(at, 0, Ease.Linear, new(Number(words[8])));
            named[words[1]] = actor;
            Actors.Add(actor);
            return;
        }

        Move(named[words[1]], at, words);
    }

    /// <summary>"2.5 moth to 40,-60 in 1.5 OutBack".</summary>
    private static void Move(ClipActor actor, float at, string[] words)
    {
        if (words[2] == "as")
        {
            actor.Looks.Add((at, Name(words[3])));
            return;
        }

        var length = words.Length > 5 ? Number(words[5]) : 0;
        var ease = Ease.InOutSine;
        if (words.Length > 6 && !Eases.TryParse(words[6], out ease)) throw new FormatException(words[6]);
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

    private static string Name(string word) => PlainName().IsMatch(word) ? word : throw new FormatException(word);

    private static float Number(string word)
    {
        var number = float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);
        return MathF.Abs(number) < 5000 ? number : throw new FormatException(word);
    }

    /// <summary>"3,4"; one number stands for both.</summary>
    private static Vector2 Pair(string word)
    {
        var parts = word.Split(',');
        return new Vector2(Number(parts[0]), Number(parts[^1]));
    }

    [GeneratedRegex("^[A-Za-z0-9_-]+$")]
    private static partial Regex PlainName();
}

/// <summary>A picture in a clip, and all that it will do.</summary>
public sealed class ClipActor(float from, string look, Vector2 size, Vector2 place)
{
    public float From { get; } = from;

    public Vector2 Measure { get; } = size;

    public List<(float At, string Picture)> Looks { get; } = [(from, look)];

    public ClipTrack Place { get; } = new(place);

    public ClipTrack Turn { get; } = new(Vector2.Zero);

    public ClipTrack Size { get; } = new(Vector2.One);

    public ClipTrack Alpha { get; } = new(Vector2.One);

    /// <summary>Jumps that end where they began, so they go with every other movement.</summary>
    public List<(float At, float Length, float Height)> Hops { get; } = [];

    /// <summary>Sways to and fro, ever less.</summary>
    public List<(float At, float Length, float Degrees)> Wobbles { get; } = [];

    public string LookAt(float time) => Looks.FindLast(look => look.At <= time).Picture ?? Looks[0].Picture;

    public Vector2 PlaceAt(float time) => Place.At(time) + new Vector2(0, Sum(Hops, time, share => 4 * share * (1 - share)));

    public float AngleAt(float time) => Turn.At(time).X + Sum(Wobbles, time, share => MathF.Sin(share * MathF.Tau * 3) * (1 - share));

    private static float Sum(List<(float At, float Length, float Amount)> moves, float time, Func<float, float> shape)
    {
        var sum = 0f;
        foreach (var (at, length, amount) in moves)
            if (time > at && time < at + length) sum += amount * shape((time - at) / length);
        return sum;
    }
}

/// <summary>A value that goes from one goal to the next; it can be asked for any moment.</summary>
public sealed class ClipTrack(Vector2 start)
{
    private readonly List<(float At, float Length, Ease Ease, Vector2 From, Vector2 To)> steps = [];

    /// <summary>The steps are told in the order of their times.</summary>
    public void Set(float at, float length, Ease ease, Vector2 goal) => steps.Add((at, length, ease, At(at), goal));

    public Vector2 At(float time)
    {
        var index = steps.FindLastIndex(step => step.At <= time);
        if (index < 0) return start;
        var (at, length, ease, from, to) = steps[index];
        return length <= 0 ? to : Vector2.Lerp(from, to, Eases.At(ease, (time - at) / length));
    }
}
