using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A level whose board stays as it is, while the <see cref="Tuner"/> looks for its moves and stars.</summary>
/// <param name="Name">That of the level.</param>
/// <param name="Number">That of the level, see <see cref="PlannedLevel"/>.</param>
internal sealed partial record TunedBoard(string Name, int Number, string Document)
{
    /// <summary>With more moves, a play would end by boredom.</summary>
    private const int LongestMoves = 44;

    private const int SecondsOfMove = 4;

    private bool IsTimed { get; } = Document.Contains("<Mode>Time", StringComparison.Ordinal);

    /// <summary>1 for a level with moves. Against the clock, the seconds that stand for a move.</summary>
    internal int Unit => IsTimed ? SecondsOfMove : 1;

    /// <summary>The limit of the plays that show how many moves the level needs.</summary>
    internal int LongestLimit => LongestMoves * Unit;

    /// <summary>The moves or seconds in the document.</summary>
    internal int Limit => int.Parse(LimitElement().Match(Document).Value, CultureInfo.InvariantCulture);

    /// <returns>The document with another limit.</returns>
    /// <param name="stars">The scores for one, two and three stars; null leaves them as they are.</param>
    internal string With(int limit, int[]? stars = null)
    {
        var document = LimitElement().Replace(Document, limit.ToString(CultureInfo.InvariantCulture));
        return stars is null ? document : StarElement().Replace(document, string.Join(',', stars));
    }

    /// <param name="plays">With <see cref="LongestLimit"/>. Those with a fault don't count.</param>
    internal Needs NeedsOf(IEnumerable<PlayResult> plays) =>
        new(plays.Where(play => play.Fault is null).Select(NeedOf));

    private int NeedOf(PlayResult play)
    {
        if (!play.Won)
            return Needs.Never;
        return IsTimed ? LongestLimit - play.MovesLeft : play.Moves;
    }

    [GeneratedRegex(@"(?<=<(NoOfMoves|TotalTime)>)\d+")]
    private static partial Regex LimitElement();

    [GeneratedRegex("(?<=<Star>)[^<]+")]
    private static partial Regex StarElement();
}
