using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Shows developers the rows of any table in the cloud, one table at a time.</summary>
public sealed class TableSection : DeveloperSection
{
    private const int MaxRows = 60;

    /// <summary>Ids of players are longer than this.</summary>
    private const int LongestText = 36;

    private static readonly string[] Names = [.. CloudTables.All.Keys.Order(StringComparer.Ordinal)];

    private IReadOnlyList<Row> rows = [];

    /// <summary>Which of the <see cref="Names"/> is shown, as its place in that list.</summary>
    private int tableIndex;

    public override string Title => "Tables";

    public override int SortOrder => 4;

    public override void Refresh()
    {
        var name = Names[tableIndex];
        Online.Send(
            $"look at {name}",
            services => services.Tables.Scan(name),
            answer =>
            {
                // Another table may have been chosen meanwhile.
                if (name != Names[tableIndex])
                    return;
                rows = answer.Value?.Rows ?? [];
                NotifyChanged();
            }
        );
    }

    public override IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine(Names[tableIndex], "next", () => Turn(1));
        yield return new DeveloperLine($"{rows.Count} rows", "before", () => Turn(-1));
        foreach (var row in rows.Take(MaxRows))
            yield return new DeveloperLine(string.Join("   ", row.Select(one => $"{one.Key}={Short(one.Value.Text)}")));
    }

    private void Turn(int by)
    {
        tableIndex = (tableIndex + by + Names.Length) % Names.Length;
        rows = [];
    }

    /// <summary>Pictures of this panel get passed on, so they must not show whole ids of players.</summary>
    private static string Short(string text) => text.Length > LongestText ? "..." + text[^4..] : text;
}
