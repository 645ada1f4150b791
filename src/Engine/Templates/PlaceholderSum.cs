using System.Globalization;

namespace Pelloria.Engine;

/// <summary>Works out a sum in a template, such as "i*40-100": numbers, names, + - * / and brackets.</summary>
internal ref struct PlaceholderSum
{
    private const char End = '\0';

    private readonly ReadOnlySpan<char> text;
    private readonly Dictionary<string, string> values;
    private int at;

    /// <summary>The text turned out to be no sum.</summary>
    private bool hasFailed;
    private bool hasKnownName;

    private PlaceholderSum(string text, Dictionary<string, string> values)
    {
        this.text = text;
        this.values = values;
    }

    /// <returns>
    /// None if the text is no sum, or has no known name in it: texts have placeholders of their own, such as {0}.
    /// </returns>
    internal static double? Solve(string text, Dictionary<string, string> values)
    {
        var sum = new PlaceholderSum(text, values);
        var result = sum.ReadSum();
        var isWhole = sum.SkipToNext() == End;
        return isWhole && sum.hasKnownName && !sum.hasFailed ? result : null;
    }

    /// <summary>Skips blanks.</summary>
    /// <returns>The sign that comes next, which is not used up.</returns>
    private char SkipToNext()
    {
        while (at < text.Length && text[at] == ' ')
            at++;
        return at < text.Length ? text[at] : End;
    }

    /// <summary>Reads "a + b - c".</summary>
    private double ReadSum()
    {
        var left = ReadProduct();
        while (!hasFailed && SkipToNext() is '+' or '-')
            left = text[at++] == '+' ? left + ReadProduct() : left - ReadProduct();
        return left;
    }

    /// <summary>Reads "a * b / c".</summary>
    private double ReadProduct()
    {
        var left = ReadOperand();
        while (!hasFailed && SkipToNext() is '*' or '/')
            left = text[at++] == '*' ? left * ReadOperand() : left / ReadOperand();
        return left;
    }

    /// <summary>Reads a number, a name, or a sum in brackets.</summary>
    private double ReadOperand()
    {
        switch (SkipToNext())
        {
            case '-':
                at++;
                return -ReadOperand();
            case '(':
                at++;
                var inner = ReadSum();
                if (SkipToNext() == ')')
                    at++;
                else
                    hasFailed = true;
                return inner;
        }

        var start = at;
        while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.'))
            at++;
        var word = text[start..at];
        if (values.TryGetValue(word.ToString(), out var value))
        {
            hasKnownName = true;
            word = value;
        }

        if (!double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            hasFailed = true;
        return number;
    }
}
