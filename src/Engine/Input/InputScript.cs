using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Plays the game by itself, for tests and for a start option. One command a line, or divided by ";": <c>wait 0.5</c>,
/// <c>tap btn-play</c>, <c>drag 100,200 300,200 0.4</c>, <c>hold Cells/1_2 1</c>, <c>wheel list -3</c>, <c>zoom -2</c>,
/// <c>type Ann</c>, <c>enter</c>, <c>back</c>. A place is a window pixel, counted from the lower left corner
/// (<c>100,-200</c>: from the upper one), or an object by name or path. The script waits until there is one; if none
/// comes, it leaves the command out. Names with blanks stand in quotes.
/// </summary>
public sealed class InputScript
{
    private const float Timeout = 10;
    private const float DragTime = 0.25f;
    private const int Finger = 0;

    /// <summary>Goes on by one frame at a time.</summary>
    private readonly IEnumerator<Wait> steps;
    private readonly Stage stage;
    private readonly InputService input;

    /// <summary>The window pixel that the last <see cref="WaitForTarget"/> has found; none if it gave up.</summary>
    private Vector2? found;

    /// <summary>Throws a <see cref="FormatException"/> that names the command it does not understand.</summary>
    public InputScript(Stage stage, string text)
    {
        this.stage = stage;
        input = stage.Service<InputService>();
        var commands = text.Split(['\n', ';'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Where(line => line[0] != '#')
            .Select(line => ParseCommand(line, SplitWords(line)))
            .ToArray();
        steps = commands.SelectMany(command => command()).GetEnumerator();
    }

    public bool HasEnded { get; private set; }

    internal void Step() => HasEnded |= !steps.MoveNext();

    private Func<IEnumerable<Wait>> ParseCommand(string line, string[] words) =>
        (words[0], words.Length) switch
        {
            ("wait", 2) when ParseNumber(words[1]) is { } time => () => Pause(time),
            ("tap", 2) => () => Hold(words[1], seconds: 0),
            ("hold", 3) when ParseNumber(words[2]) is { } time => () => Hold(words[1], time),
            ("drag", 3) => () => Drag(words[1], words[2], DragTime),
            ("drag", 4) when ParseNumber(words[3]) is { } time => () => Drag(words[1], words[2], time),
            ("wheel", 3) when ParseNumber(words[2]) is { } notches => () =>
                DoAt(words[1], place => input.Wheel(place, notches)),
            ("zoom", 2) when ParseNumber(words[1]) is { } notches => () => Do(() => input.Zoom(notches)),
            ("type", > 1) => () => Type(line["type".Length..].Trim()),
            // What the return key types.
            ("enter", 1) => () => Type("\r"),
            ("back", 1) => () => Do(input.Back),
            _ => throw new FormatException($"\"{line}\" is no input command"),
        };

    private IEnumerable<Wait> Pause(float seconds)
    {
        var end = stage.RealTime + seconds;
        while (stage.RealTime < end)
            yield return Wait.Frame;
    }

    private IEnumerable<Wait> Hold(string place, float seconds) => Drag(place, place, seconds);

    private IEnumerable<Wait> Drag(string from, string to, float seconds)
    {
        foreach (var step in WaitForTarget(from))
            yield return step;
        if (found is not { } start)
            yield break;
        foreach (var step in WaitForTarget(to))
            yield return step;
        if (found is not { } end)
            yield break;

        input.Press(Finger, start);
        yield return Wait.Frame;
        var frames = (int)MathF.Round(seconds / Clock.FrameTime);
        for (var i = 1; i <= frames; i++)
        {
            input.Move(Finger, Vector2.Lerp(start, end, i / (float)frames));
            yield return Wait.Frame;
        }

        input.Release(Finger, end);
        yield return Wait.Frame;
    }

    private static IEnumerable<Wait> Do(Action action)
    {
        action();
        yield return Wait.Frame;
    }

    private IEnumerable<Wait> DoAt(string place, Action<Vector2> action)
    {
        foreach (var step in WaitForTarget(place))
            yield return step;
        if (found is not { } pixel)
            yield break;
        action(pixel);
        yield return Wait.Frame;
    }

    private IEnumerable<Wait> Type(string text)
    {
        foreach (var letter in text)
        {
            input.Type(letter);
            yield return Wait.Frame;
        }
    }

    /// <summary>Waits until there is such a place, and leaves it in <see cref="found"/>.</summary>
    private IEnumerable<Wait> WaitForTarget(string place)
    {
        found = null;
        var parts = place.Split(',');
        if (parts.Length == 2 && ParseNumber(parts[0]) is { } x && ParseNumber(parts[1]) is { } y)
        {
            // "-0" is the upper edge, so "y < 0" would not do.
            found = new Vector2(x, float.IsNegative(y) ? stage.View.Pixels.Y + y : y);
            yield break;
        }

        var end = stage.RealTime + Timeout;
        while (stage.RealTime < end)
        {
            if (stage.Find(place) is { } item)
            {
                var middle = item.Rect is { } rect ? (rect.Min + rect.Max) / 2 : Vector2.Zero;
                var world = item.ToWorld(new Vector3(middle, 0));
                found = stage.View.ToPixel(new Vector2(world.X, world.Y));
                yield break;
            }

            yield return Wait.Frame;
        }

        Log.Error($"Input script: nothing named \"{place}\" came within {Timeout} s");
    }

    private static float? ParseNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : null;

    /// <summary>Blanks divide words, except between quotes.</summary>
    private static string[] SplitWords(string line) =>
        [
            .. line.Split('"')
                .SelectMany((part, i) => i % 2 == 1 ? [part] : part.Split(' ', StringSplitOptions.RemoveEmptyEntries)),
        ];
}
