namespace Pelloria.Platform;

/// <summary>
/// Finds out whether a row passes tests. A missing number counts as 0, and a missing text passes no test at all.
/// </summary>
internal static class RowTests
{
    internal static bool PassesAll(Row row, IReadOnlyList<Test> tests)
    {
        foreach (var test in tests)
            if (!Passes(row, test))
                return false;
        return true;
    }

    /// <summary>
    /// Whether a row passes that lacks the attribute: "below 5" holds then, for a missing number is 0.
    /// </summary>
    internal static bool PassesWithoutAttribute(Test test) => Passes([], test);

    /// <summary>As SQL and the real cloud write it.</summary>
    internal static string OperatorOf(Comparison comparison) =>
        comparison switch
        {
            Comparison.Is => "=",
            Comparison.IsNot => "<>",
            Comparison.Below => "<",
            Comparison.AtMost => "<=",
            Comparison.Above => ">",
            _ => ">=",
        };

    private static bool Passes(Row row, Test test)
    {
        var isThere = row.TryGetValue(test.Name, out var value);
        if (!test.Value.IsNumber)
            return isThere && !value.IsNumber && Fits(CompareByCode(value.Text, test.Value.Text), test.Comparison);
        if (isThere && !value.IsNumber)
            return false;
        var number = isThere ? Numbers.Read(value.Text) : 0;
        return Fits(number.CompareTo(Numbers.Read(test.Value.Text)), test.Comparison);
    }

    private static bool Fits(int order, Comparison sign) =>
        sign switch
        {
            Comparison.Is => order == 0,
            Comparison.IsNot => order != 0,
            Comparison.Below => order < 0,
            Comparison.AtMost => order <= 0,
            Comparison.Above => order > 0,
            _ => order >= 0,
        };

    /// <summary>Compares as the cloud does: by the bytes of the text, not by the rules of a language.</summary>
    private static int CompareByCode(string one, string other)
    {
        for (var i = 0; i < one.Length && i < other.Length; i++)
        {
            if (one[i] == other[i])
                continue;
            // Letters beyond the first 65,536 are written in two halves, whose codes are lower than those of some
            // others.
            var (isHalf, isOtherHalf) = (char.IsSurrogate(one[i]), char.IsSurrogate(other[i]));
            return isHalf == isOtherHalf ? one[i].CompareTo(other[i]) : isHalf.CompareTo(isOtherHalf);
        }

        return one.Length.CompareTo(other.Length);
    }
}
