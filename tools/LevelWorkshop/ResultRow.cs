using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What the plays of a level showed, as a row of the <see cref="ResultTable"/>.</summary>
/// <param name="Level">Its name: "12", "3_10-p2-s1".</param>
/// <param name="Limit">Its moves, or seconds.</param>
/// <param name="SimpleWins">How many of a hundred plays a simple player would win.</param>
/// <param name="GoodWins">The same for a good one.</param>
/// <param name="Things">What is on its board, which may be less than the plan wants.</param>
/// <param name="Plays">How many plays of the simple player all this rests on.</param>
/// <param name="Text">The whole row as it stands in the file.</param>
public sealed record ResultRow(
    string Level,
    int Limit,
    int SimpleWins,
    int GoodWins,
    string Things,
    int Plays,
    string Text
)
{
    internal static ResultRow Parse(string text)
    {
        var columns = text.Split(',');
        return new ResultRow(
            columns[0],
            PlannedLevel.ToNumber(columns[1]),
            PlannedLevel.ToNumber(columns[2]),
            PlannedLevel.ToNumber(columns[3]),
            columns[4],
            Plays: PlannedLevel.ToNumber(columns[5]),
            text
        );
    }

    internal static ResultRow Of(Tuned made) =>
        Parse(
            string.Create(
                CultureInfo.InvariantCulture,
                $"{made.Level},{made.Limit},{made.SimpleWins},{made.GoodWins},{made.Things},{made.Plays}"
            )
        );
}
