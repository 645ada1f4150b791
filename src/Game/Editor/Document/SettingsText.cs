/*
 * Walks a level's fields by reflection, depth first: AppendAll hands each value to Append, which
 * returns to AppendAll for a nested group and calls itself for list entries.
 */
using System.Collections;
using System.Reflection;
using System.Text;

namespace Pelloria.Game;

/// <summary>Writes all settings of a level into one text, to see whether any was changed.</summary>
internal static class SettingsText
{
    internal static string Of(EditorLevel level)
    {
        var text = new StringBuilder();
        AppendAll(SettingFields.OfLevel, level, text);
        return text.ToString();
    }

    private static void AppendAll(FieldInfo[] settings, object owner, StringBuilder text)
    {
        foreach (var setting in settings)
            Append(setting.GetValue(owner), text);
    }

    private static void Append(object? value, StringBuilder text)
    {
        switch (value)
        {
            case SettingGroup group:
                AppendAll(SettingFields.Of(group.GetType()), group, text);
                break;
            // A string is a sequence too, and would otherwise be split into one line per
            // character.
            case IEnumerable entries and not string:
                foreach (var entry in entries)
                    Append(entry, text);
                break;
            default:
                text.Append(value);
                break;
        }

        // Keeps neighbouring values apart: "1" and "23" would otherwise read the same as "12" and
        // "3".
        text.Append('\n');
    }
}
