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
    /// <summary>Seconds. The page of content/clips says fifteen.</summary>
    public const float Length = 15;

    /// <summary>
    /// From this second on the card of the advertised game is shown. The page of content/clips names it, too.
    /// </summary>
    public const float CardAt = 11;

    /// <summary>Longer texts are refused.</summary>
    private const int MaxLength = 20_000;

    /// <summary>The latest actor of each name. A later line may give the name to another one.</summary>
    private readonly Dictionary<string, ClipActor> actorsByName = [];

    private ClipScript() { }

    /// <summary>The advertised game, such as "MOTHPOST". Names of its pictures end with it.</summary>
    public string Game { get; private set; } = "";

    /// <summary>The first actor stands behind all others.</summary>
    public List<ClipActor> Actors { get; } = [];

    /// <summary>
    /// Texts below the film, each shown until the next one. An empty id only ends the text before it.
    /// </summary>
    public List<(float At, string TextId)> Captions { get; } = [];

    public List<(float At, string Name)> Sounds { get; } = [];

    /// <summary>Throws a <see cref="FormatException"/> that names the line.</summary>
    public static ClipScript Read(string text)
    {
        if (text.Length > MaxLength)
            throw new FormatException("A clip is not that long");
        var script = new ClipScript();
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var withoutRemark = lines[i].Split('#')[0];
            var words = withoutRemark.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            try
            {
                script.ReadLine(words);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                throw new FormatException($"line {i + 1}: \"{lines[i].Trim()}\" is not understood", e);
            }
        }

        return script.Game.Length > 0 ? script : throw new FormatException("no line says whose clip it is");
    }

    /// <summary>Reads the words of one line.</summary>
    private void ReadLine(string[] words)
    {
        switch (words)
        {
            // game MOTHPOST
            case ["game", var game, ..]:
                Game = Name(game);
                break;

            // 3.2 say clip_MOTHPOST_1
            case [var time, "say", var textId, ..]:
                Captions.Add((Number(time), Name(textId)));
                break;

            // 5 hush
            case [var time, "hush", ..]:
                Captions.Add((Number(time), ""));
                break;

            // 3.2 sound coin
            case [var time, "sound", var sound, ..]:
                Sounds.Add((Number(time), Name(sound)));
                break;

            // 0 moth = hero-MOTHPOST 170,172 at -460,60 turned 10
            case [var time, var name, "=", var picture, var size, _, var position, .. var turned]:
                var actor = new ClipActor(Number(time), Name(picture), Pair(size), Pair(position));
                if (turned.Length > 0)
                    Turn(actor, turned);
                actorsByName[name] = actor;
                Actors.Add(actor);
                break;

            // 3 moth as hero-PAWLAS
            case [var time, var name, "as", var picture, ..]:
                actorsByName[name].Pictures.Add((Number(time), Name(picture)));
                break;

            // 2.5 moth to 40,-60 in 1.5 OutBack
            case [var time, var name, var movement, var goal, .. var timing]:
                Move(actorsByName[name], movement, goal, Number(time), timing);
                break;

            default:
                throw new FormatException("words are missing");
        }
    }

    /// <param name="actor">Is turned from the beginning.</param>
    /// <param name="turned">The words "turned 10".</param>
    private static void Turn(ClipActor actor, string[] turned)
    {
        if (turned is not [_, var degrees, ..])
            throw new FormatException("degrees are missing");
        actor.Angle.MoveTo(new(Number(degrees)), actor.AppearsAt, length: 0, Ease.Linear);
    }

    /// <param name="actor">Is moved.</param>
    /// <param name="movement">A word such as "to" or "grow".</param>
    /// <param name="goal">Where the movement leads, or for a hop and a wobble how far it goes.</param>
    /// <param name="time">When it begins.</param>
    /// <param name="timing">The words "in 1.5 OutBack". The last one or all of them may be missing.</param>
    private static void Move(ClipActor actor, string movement, string goal, float time, string[] timing)
    {
        var length = timing.Length > 1 ? Number(timing[1]) : 0;
        var ease = Ease.InOutSine;
        if (timing.Length > 2 && !Eases.TryParse(timing[2], out ease))
            throw new FormatException(timing[2]);
        switch (movement)
        {
            case "to":
                actor.Position.MoveTo(Pair(goal), time, length, ease);
                break;
            case "turn":
                actor.Angle.MoveTo(new(Number(goal)), time, length, ease);
                break;
            case "grow":
                actor.Scale.MoveTo(Pair(goal), time, length, ease);
                break;
            case "fade":
                actor.Alpha.MoveTo(new(Number(goal)), time, length, ease);
                break;
            case "hop":
                actor.Hops.Add(new ClipMove(time, length, Number(goal)));
                break;
            case "wobble":
                actor.Wobbles.Add(new ClipMove(time, length, Number(goal)));
                break;
            default:
                throw new FormatException(movement);
        }
    }

    /// <summary>The word itself, if it can be a name and not, for example, a path to a file.</summary>
    private static string Name(string word) => PlainName().IsMatch(word) ? word : throw new FormatException(word);

    /// <summary>Refuses numbers with which a picture would be far outside the film, and also "NaN".</summary>
    private static float Number(string word)
    {
        const float limit = 5000;
        var number = float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture);
        return MathF.Abs(number) < limit ? number : throw new FormatException(word);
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
