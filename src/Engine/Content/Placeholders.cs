/*
 * Replaces each pair of braces in a text by a stored value, a table entry or the result of a sum,
 * tried in that order. Fill finds the pairs and asks Value for each; Value hands what is neither a
 * name nor an entry to Sum, which parses and computes in one pass from its constructor. Names must
 * be set before Fill, which reads them as they are then.
 */
using System.Globalization;
using System.Text;

namespace Pelloria.Engine;

/// <summary>
/// Fills in <c>{name}</c>, <c>{c.mid}</c> and small sums such as <c>{i*40-100}</c>.
/// Braces without a known name in them stay as they are: texts have placeholders of their own.
/// </summary>
internal sealed class Placeholders(ContentTables tables, Placeholders? outer = null)
{
    /// <summary>
    /// Copied once, so names set here do not reach the outer one, and later changes there do not
    /// show here.
    /// </summary>
    private readonly Dictionary<string, string> values = outer is null ? [] : new(outer.values);

    internal ContentTables Tables => tables;

    internal void Set(string name, string value) => values[name] = value;

    internal bool Knows(string name) => values.ContainsKey(name);

    internal string Fill(string text)
    {
        var open = text.IndexOf('{');
        if (open < 0)
            return text;
        var result = new StringBuilder();
        var at = 0;
        while (open >= 0)
        {
            var close = text.IndexOf('}', open);
            if (close < 0)
                break;
            result.Append(text, at, open - at);
            var inner = text[(open + 1)..close];
            // What is filled in is not searched again, as the search goes on behind the closing
            // brace.
            result.Append(Value(inner.Trim()) ?? text[open..(close + 1)]);
            at = close + 1;
            open = text.IndexOf('{', at);
        }

        return result.Append(text, at, text.Length - at).ToString();
    }

    private string? Value(string inner)
    {
        if (values.TryGetValue(inner, out var value))
            return value;
        var dot = inner.IndexOf('.');
        // With c set to "red", {c.mid} reads entry "mid" of key "red" in table "c".
        if (
            dot > 0
            && values.TryGetValue(inner[..dot], out var key)
            && tables.Entry(inner[..dot], key, inner[(dot + 1)..]) is { } entry
        )
            return entry;
        var sum = new Sum(inner, values);
        return sum.Result is { } number ? number.ToString("0.######", CultureInfo.InvariantCulture) : null;
    }

    /// <summary>Numbers, names, + - * / and brackets.</summary>
    private ref struct Sum
    {
        private readonly ReadOnlySpan<char> text;
        private readonly Dictionary<string, string> values;
        private int at;

        /// <summary>It is no sum.</summary>
        private bool failed;

        /// <summary>
        /// It holds a known name. Mere numbers in braces are no sum of a template: texts have such placeholders.
        /// </summary>
        private bool named;

        internal Sum(string text, Dictionary<string, string> values)
        {
            this.text = text;
            this.values = values;
            var result = Terms();
            // Text left over, as in "i 2", makes it no sum.
            if (!failed && named && Next == '\0')
                Result = result;
        }

        internal double? Result { get; }

        /// <summary>
        /// Skips blanks for good, so after a look at it text[at] is the character it returned.
        /// </summary>
        private char Next
        {
            get
            {
                while (at < text.Length && text[at] == ' ')
                    at++;
                return at < text.Length ? text[at] : '\0';
            }
        }

        private double Terms()
        {
            var left = Factors();
            // Factors takes all * and / first: with i = 3, "i*40-100" is 120, then 20. Going left
            // to right, 10-4-3 is 3.
            while (!failed && Next is '+' or '-')
                left = text[at++] == '+' ? left + Factors() : left - Factors();
            return left;
        }

        private double Factors()
        {
            var left = Single();
            while (!failed && Next is '*' or '/')
                left = text[at++] == '*' ? left * Single() : left / Single();
            return left;
        }

        private double Single()
        {
            switch (Next)
            {
                case '-':
                    at++;
                    return -Single();
                case '(':
                    at++;
                    var inner = Terms();
                    if (Next != ')')
                        failed = true;
                    at++;
                    return inner;
            }

            var start = at;
            while (at < text.Length && (char.IsLetterOrDigit(text[at]) || text[at] is '_' or '.'))
                at++;
            var word = text[start..at];
            if (values.TryGetValue(word.ToString(), out var value))
            {
                named = true;
                // The value must be a number by itself; a sum stored in it is not worked out.
                word = value;
            }

            // An empty word fails here too, which catches a missing operand as in "i+".
            if (!double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
                failed = true;
            return number;
        }
    }
}
