using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Pelloria.Tools;

/// <summary>
/// What was written after a tool's name. Its help text lists the options, each at the beginning of a line: " --plays
/// NUMBER how often". What makes no sense ends the tool with a sentence and 2, before it has done anything. 1 is for
/// faults that a tool has found.
/// </summary>
internal sealed partial class Arguments
{
    private readonly Dictionary<string, string[]> options = [];

    /// <param name="help">Says what the tool does, with a command that works as it stands.</param>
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

        var known = Option()
            .Matches(help)
            .ToDictionary(
                line => line.Groups[1].Value,
                line => line.Groups[2].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            );
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            if (!name.StartsWith('-'))
                Words.Add(name);
            else if (!known.TryGetValue(name, out var wanted))
                Refuse($"There is no option {name}");
            else
            {
                options[name] =
                [
                    .. arguments
                        .Skip(i + 1)
                        .TakeWhile(value => !value.StartsWith("--", StringComparison.Ordinal))
                        .Take(wanted.Length),
                ];
                if (options[name].Length < wanted.Length)
                    Refuse($"{name} needs {string.Join(" and ", wanted)}");
                i += wanted.Length;
            }
        }

        if (Words.Count < least)
            Refuse("Something is missing");
        if (Words.Count > most)
            Refuse($"\"{Words[most]}\" is one word too many");
    }

    internal List<string> Words { get; } = [];

    internal bool Has(string option) => options.ContainsKey(option);

    internal string[]? Texts(string option) => options.GetValueOrDefault(option);

    internal int Number(string option, int usual, int least = 1) =>
        Texts(option) is [var text] ? Number(text, least) : usual;

    internal static int Number(string text, int least = 1) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number >= least
            ? number
            : throw Refuse($"\"{text}\" is no number from {least} on");

    /// <summary>Numbers and ranges such as 7-9.</summary>
    internal static IEnumerable<int> Range(string text) =>
        text.Split('-') is [var first, var last]
            ? Number(last, Number(first)) is var end
                ? Enumerable.Range(Number(first), end - Number(first) + 1)
                : []
            : [Number(text)];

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

    /// <summary>A file that will be written at the end of the work.</summary>
    internal static string NewFile(string path) =>
        Directory.Exists(Path.GetDirectoryName(Path.GetFullPath(path))) && !Directory.Exists(path)
            ? path
            : throw Refuse($"No file can be written at {path}");

    [DoesNotReturn]
    internal static Exception Refuse(string reason)
    {
        Console.Error.WriteLine($"{reason.TrimEnd('.')}. --help says what can be written here.");
        Environment.Exit(2);
        throw new InvalidOperationException(reason);
    }

    [GeneratedRegex("^  (--[a-z-]+)((?: [A-Z]+)*)(?:  |$)", RegexOptions.Multiline)]
    private static partial Regex Option();
}
