using System.Text;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Writes a list of content/data that the workshop makes: an object with a single array.</summary>
internal static class DataList
{
    /// <param name="name">Of the array.</param>
    /// <param name="comment">What the list is about, for whoever opens the file.</param>
    /// <param name="entries">As JSON.</param>
    internal static void Write(string file, string name, string comment, IEnumerable<string> entries)
    {
        var text = new StringBuilder()
            .Append("{\n")
            .Append($"  // {comment}\n")
            .Append($"  \"{name}\": [\n")
            .Append("    ")
            .AppendJoin(",\n    ", entries)
            .Append("\n  ]\n")
            .Append("}\n");
        File.WriteAllText(file, text.ToString());
    }

    /// <returns>The numbers in ascending order, with commas.</returns>
    internal static string Join(IEnumerable<int> levels) => string.Join(',', levels.Order());
}
