using System.Globalization;
using System.Text.RegularExpressions;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A level whose board stays as it is, while the <see cref="Tuner"/> looks for its moves and stars.</summary>
/// <param name="Name">That of the level.</param>
/// <param name="Number">That of the level, see <see cref="PlannedLevel"/>.</param>
internal sealed partial record TunedBoard(string Name, int Number, string Document)
{
    /// <summary>Apart from easier forms, a few more than the <see cref="Tuner"/> ever gives a level.</summary>
    private const int LongestMoves = Tuner.MostMoves + 4;

    private const int SecondsOfMove = 4;

    private bool IsTimed { get; } = Document.Contains("<Mode>Time", StringComparison.Ordinal);

    /// <summary>1 for a level with moves. Against the clock, the seconds that stand for a move.</summary>
    internal int Unit => IsTimed ? SecondsOfMove : 1;

    /// <summary>The limit of the plays that show how many moves the level needs.</summary>
    internal int LongestLimit => LongestMoves * Unit;

    /// <summary>The moves or seconds in the document.</summary>
    internal int Limit => int.Parse(LimitElement().Match(Document).Value, CultureInfo.InvariantCulture);

    /// <param name="limit">Takes the place of the present one.</param>
    /// <param name="stars">The scores for one, two and three stars; null leaves them as they are.</param>
    internal string DocumentWith(int limit, int[]? stars = null)
    {
        var document = LimitElement().Replace(Document, limit.ToString(CultureInfo.InvariantCulture));
        return stars is null ? document : StarElement().Replace(document, string.Join(',', stars));
    }

    [GeneratedRegex(@"(?<=<(NoOfMoves|TotalTime)>)\d+")]
    private static partial Regex LimitElement();

    [GeneratedRegex("(?<=<Star>)[^<]+")]
    private static partial Regex StarElement();
}
