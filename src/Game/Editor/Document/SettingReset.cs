using System.Collections;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>Sets settings of a level back to the values that they have in a new level.</summary>
internal static class SettingReset
{
    /// <param name="names">Names of fields of <see cref="EditorLevel"/>.</param>
    internal static void Reset(EditorLevel level, params string[] names) =>
        Reset(level, SettingFields.OfLevel.Where(field => names.Contains(field.Name)));

    /// <param name="kept">Names of fields that stay as they are.</param>
    internal static void ResetAll(EditorLevel level, params string[] kept) =>
        Reset(level, SettingFields.OfLevel.Where(field => !kept.Contains(field.Name)));

    private static void Reset(EditorLevel level, IEnumerable<FieldInfo> settings)
    {
        var newLevel = new EditorLevel();
        foreach (var setting in settings)
        {
            var newValue = setting.GetValue(newLevel);
            switch (setting.GetValue(level))
            {
                // A new level has nothing in its tables.
                case IDictionary table:
                    table.Clear();
                    break;
                // Windows hold these lists, so the same ones are filled anew.
                case IList list:
                    list.Clear();
                    foreach (var entry in (IList)newValue!)
                        list.Add(entry);
                    break;
                default:
                    setting.SetValue(level, newValue);
                    break;
            }
        }
    }
}
