using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Pelloria.Tools;

/// <summary>
/// Reads what was written after a tool's name: words, and options such as "--plays 20". If it makes no sense, the tool
/// says why and ends, before it has done anything. Its exit code is 2 then, as 1 is for faults that a tool has found.
/// </summary>
internal sealed partial class Arguments
{
    private const int ExitCodeOfRefusal = 2;

    /// <summary>The values of each option that was written.</summary>
    private readonly Dictionary<string, string[]> options = [];

    /// <param name="help">
    /// Says what the tool does, and how to call it. A line such as "  --plays NUMBER  how often" makes an option, here
    /// one with a single value.
    /// </param>
    /// <param name="arguments">As they were written.</param>
    /// <param name="least">How many words there must be beside the options.</param>
    /// <param name="most">How many there may be.</param>
    internal Arguments(string help, string[] arguments, int least = 0, int most = int.MaxValue)
    {
        if (arguments.Contains("--help") || arguments.Contains("-h"))
        {
            Console.Write(help);
            Environment.Exit(0);
        }

        Read(arguments, FindOptions(help));
        if (Words.Count < least)
            Refuse("Something is missing");
        if (Words.Count > most)
            Refuse($"\"{Words[most]}\" is one word too many");
    }

    /// <summary>All that is no option, and no value of one.</summary>
    internal List<string> Words { get; } = [];

    /// <returns>The options of a help text, each with the names of its values.</returns>
    private static Dictionary<string, string[]> FindOptions(string help) =>
        OptionInHelp()
            .Matches(help)
            .ToDictionary(
                line => line.Groups["option"].Value,
                line => line.Groups["values"].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            );

    private void Read(string[] arguments, Dictionary<string, string[]> knownOptions)
    {
        for (var i = 0; i < arguments.Length; i++)
        {
            var argument = arguments[i];
            if (!argument.StartsWith('-'))
            {
                Words.Add(argument);
                continue;
            }

            if (!knownOptions.TryGetValue(argument, out var valueNames))
                throw Refuse($"There is no option {argument}");
            var values = arguments[(i + 1)..]
                .TakeWhile(value => !value.StartsWith("--", StringComparison.Ordinal))
                .Take(valueNames.Length)
                .ToArray();
            if (values.Length < valueNames.Length)
                Refuse($"{argument} needs {string.Join(" and ", valueNames)}");
            options[argument] = values;
            i += values.Length;
        }
    }

    // ---- Options ----

    internal bool Has(string option) => options.ContainsKey(option);

    /// <returns>The option's values; null if it was not written.</returns>
    internal string[]? Texts(string option) => options.GetValueOrDefault(option);

    /// <param name="usual">Counts if the option was not written.</param>
    /// <param name="least">The smallest number that makes sense.</param>
    internal int Number(string option, int usual, int least = 1) =>
        Texts(option) is [var text] ? Number(text, least) : usual;

    // ---- What a word or a value must be: if it is not, the tool ends ----

    internal static int Number(string text, int least = 1) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number >= least
            ? number
            : throw Refuse($"\"{text}\" is no number from {least} on");

    /// <summary>A single number, or several such as "7-9".</summary>
    internal static IEnumerable<int> Range(string text)
    {
        if (text.Split('-') is not [var firstText, var lastText])
            return [Number(text)];
        var first = Number(firstText);
        var last = Number(lastText, least: first);
        return Enumerable.Range(first, last - first + 1);
    }

    internal static Regex Expression(string text)
    {
        try
        {
            return new Regex(text);
        }
        catch (ArgumentException e)
        {
            throw Refuse(e.Message);
        }
    }

    internal static string ExistingFile(string path) =>
        File.Exists(path) ? path : throw Refuse($"There is no file {path}");

    /// <summary>
    /// A place for a file that the tool will write at the end of its work: it would be a pity if it only failed then.
    /// </summary>
    internal static string NewFile(string path)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path));
        var canBeWritten = Directory.Exists(folder) && !Directory.Exists(path);
        return canBeWritten ? path : throw Refuse($"No file can be written at {path}");
    }

    /// <summary>Says what is wrong with the arguments, and ends the tool.</summary>
    /// <returns>Never. So "throw Refuse(...)" can stand where a value is needed.</returns>
    [DoesNotReturn]
    internal static Exception Refuse(string reason)
    {
        Console.Error.WriteLine($"{reason.TrimEnd('.')}. --help says what can be written here.");
        Environment.Exit(ExitCodeOfRefusal);
        throw new InvalidOperationException(reason);
    }

    [GeneratedRegex("^  (?<option>--[a-z-]+)(?<values>(?: [A-Z]+)*)(?:  |$)", RegexOptions.Multiline)]
    private static partial Regex OptionInHelp();
}
