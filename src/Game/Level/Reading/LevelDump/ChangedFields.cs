using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Finds what an object knows, for <see cref="LevelDump"/>: the fields whose values differ from those of a new object
/// of its class. So a new field is listed by itself. Only for a new class of things, <see cref="DumpedValue"/> has to
/// know what to write.
/// </summary>
internal static class ChangedFields
{
    /// <summary>
    /// Fields that are left out: the two grids at the beginning say the same, and spare sweets depend on chance. They
    /// are private, and so are named as text. If one of them gets another name, it appears in the list until that name
    /// stands here.
    /// </summary>
    private static readonly HashSet<string> FieldsInGrids =
    [
        "rows",
        "usableAtStart",
        "spares",
    ];

    /// <param name="withPrivate">Lists private fields, too.</param>
    internal static IEnumerable<(string Name, string Value)> Of(object owner, bool withPrivate = false) =>
        owner is ISerializedAsLists part ? FilledLists(part) : UnlikeNew(owner, withPrivate);

    /// <summary>Some parts of the board say themselves what is listed.</summary>
    private static IEnumerable<(string Name, string Value)> FilledLists(ISerializedAsLists part) =>
        part.WrittenLists.Where(list => list.Entries.Any()).Select(list => (list.Name, DumpedValue.Of(list.Entries)));

    private static IEnumerable<(string Name, string Value)> UnlikeNew(object owner, bool withPrivate)
    {
        var fresh = Activator.CreateInstance(owner.GetType())!;
        var kinds = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        if (withPrivate)
            kinds |= BindingFlags.NonPublic;
        foreach (var field in owner.GetType().GetFields(kinds))
        {
            if (FieldsInGrids.Contains(field.Name))
                continue;
            var value = DumpedValue.Of(field.GetValue(owner));
            if (value != DumpedValue.Of(field.GetValue(fresh)))
                yield return (NameOf(field), value);
        }
    }

    /// <summary>
    /// The compiler makes a field such as "&lt;DollsLeft&gt;k__BackingField" for a property. It is listed by the name
    /// of the property.
    /// </summary>
    private static string NameOf(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
}
