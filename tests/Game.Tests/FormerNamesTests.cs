/*
 * Compares the table of former names with the types and members that reflection finds in three
 * assemblies. The set of names is gathered once. The test then reads the page row by row and lists
 * all rows with unknown names in one message, so that a renaming can be put right in one go.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The page with former names leads to names that the code has today.</summary>
public sealed partial class FormerNamesTests
{
    private const BindingFlags Any =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>Each type, and each member after the name of its type: "Stick", "Stick.First".</summary>
    private static readonly HashSet<string> Names =
    [
        .. new[] { typeof(Board), typeof(SceneObject), typeof(World) }
            .SelectMany(one => one.Assembly.GetTypes())
            .SelectMany(type => MembersOf(type).Select(member => $"{NameOf(type)}.{NameOf(member)}").Append(NameOf(type))),
    ];

    [Fact]
    public void Every_present_name_exists()
    {
        // Lets the page name a member without its type: "First" is found through "Stick.First".
        var lastParts = Names.Select(name => name.Split('.')[^1]).ToHashSet();
        // Rows count when they begin with a quoted name, which passes over headings and plain
        // text. That first name is the former one and is skipped; each later one must exist.
        var page = File.ReadLines(Path.Combine(SourceCheck.Folder(), "../../docs/former-names.md"));
        var missing = (
            from row in page
            where row.StartsWith("| `", StringComparison.Ordinal)
            from present in Quoted().Matches(row).Skip(1).Select(match => match.Groups[1].Value)
            where !Names.Contains(present) && !lastParts.Contains(present)
            select $"{present} is missing: {row}"
        ).ToList();
        Assert.True(missing.Count == 0, string.Join("\n", missing));
    }

    /// <summary>Also the private ones of base types.</summary>
    private static IEnumerable<MemberInfo> MembersOf(Type type) =>
        type.GetMembers(Any).Concat(type.BaseType is { } above ? MembersOf(above) : []);

    /// <summary>
    /// Cuts off the count of type parameters that reflection appends, so "List`1" is found as
    /// "List".
    /// </summary>
    private static string NameOf(MemberInfo member) => member.Name.Split('`')[0];

    [GeneratedRegex("`([^`]+)`")]
    private static partial Regex Quoted();
}
