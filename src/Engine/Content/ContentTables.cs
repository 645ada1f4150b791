using Table = System.Collections.Generic.Dictionary<string, System.Collections.Generic.Dictionary<string, string>>;

namespace Pelloria.Engine;

/// <summary>
/// The tables of content/art/palette.json. Table "c" has a key for each colour, and each key has entries such as
/// "mid". A family is a file with <c>{c}</c> in its name: it stands for one item for each key of table "c". Inside it
/// <c>{c}</c> is the key, and <c>{c.mid}</c> is the key's entry "mid".
/// </summary>
public sealed class ContentTables
{
    private readonly Dictionary<string, Table> tables;

    /// <summary>No tables at all.</summary>
    internal ContentTables()
        : this([]) { }

    private ContentTables(Dictionary<string, Table> tables) => this.tables = tables;

    /// <summary>
    /// The tables of the game: families of sounds, effects and templates have the same as those of pictures.
    /// </summary>
    public static ContentTables ReadPalette() => Read(ContentFolder.At("art/palette.json"));

    /// <summary>
    /// Reads the tables of a file; none if there is no such file. Of a damaged one, what stands before the damage is
    /// kept. Only damage is logged.
    /// </summary>
    public static ContentTables Read(string file) => new(TableFile.Read(file));

    /// <summary>The keys of a table in their order; none if there is no such table.</summary>
    public IReadOnlyCollection<string>? Keys(string table) =>
        tables.TryGetValue(table, out var keys) ? keys.Keys : null;

    public string? Entry(string table, string key, string entry) =>
        tables.TryGetValue(table, out var keys) && keys.TryGetValue(key, out var entries)
            ? entries.GetValueOrDefault(entry)
            : null;

    /// <summary>
    /// Writes out the name of a family: "sweet_{c}" becomes "sweet_1", "sweet_2" and so on. Several placeholders give
    /// every combination of their values. A name without placeholders is its own only member.
    /// </summary>
    /// <param name="findValues">
    /// Finds the values of a placeholder that is no table. If it finds none or cannot read the file, the family has no
    /// members.
    /// </param>
    public IEnumerable<FamilyMember> Members(string name, Func<string, string[]?>? findValues = null)
    {
        List<FamilyMember> members = [new(name, [])];
        foreach (var placeholder in PlaceholdersIn(name).Distinct())
        {
            var values = Keys(placeholder) ?? TryFindValues(placeholder) ?? [];
            members = [.. members.SelectMany(member => values.Select(value => member.With(placeholder, value)))];
        }

        return members;

        string[]? TryFindValues(string placeholder)
        {
            try
            {
                return findValues?.Invoke(placeholder);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.ErrorOnce($"\"{name}\" is left out: {e.Message}");
                return null;
            }
        }
    }

    /// <summary>What stands between braces: "c" and "shape" in "cone{c}_{shape}".</summary>
    internal static IEnumerable<string> PlaceholdersIn(string name)
    {
        for (var open = name.IndexOf('{'); open >= 0; open = name.IndexOf('{', open + 1))
        {
            var close = name.IndexOf('}', open);
            if (close < 0)
                yield break;
            yield return name[(open + 1)..close];
        }
    }
}
