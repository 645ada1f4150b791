using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Before a level is saved, gives all settings whose fields a designer has emptied the value that they have in a new
/// level. The game could not read an empty one.
/// </summary>
internal static class EmptiedSettings
{
    /// <summary>
    /// Settings that stay empty here: later steps of the save find a value for them, mostly
    /// <see cref="LevelCompletion"/>.
    /// </summary>
    private static readonly string[] FilledLater =
    [
        nameof(EditorLevel.Star1Score),
        nameof(EditorLevel.Star2Score),
        nameof(EditorLevel.Star3Score),
        nameof(EditorLevel.RocketTargetChances),
        nameof(EditorLevel.SecondBossAttacks),
    ];

    internal static void Fill(EditorLevel level)
    {
        var settings = SettingFields.OfLevel.Where(field => !FilledLater.Contains(field.Name));
        FillFields(settings, level, new EditorLevel());
        foreach (var (element, count) in level.SurpriseCounts.ToArray())
            if (count.Length == 0)
                level.SurpriseCounts.Remove(element);
    }

    /// <param name="fresh">A new object of the same type as the owner. It has the values.</param>
    private static void FillFields(IEnumerable<FieldInfo> settings, object owner, object fresh)
    {
        foreach (var setting in settings)
        {
            var freshValue = setting.GetValue(fresh);
            // Switches can't be emptied, and all numbers are texts.
            switch (setting.GetValue(owner))
            {
                case "":
                    setting.SetValue(owner, freshValue);
                    break;
                case List<string> texts when freshValue is List<string> { Count: > 0 } freshTexts:
                    FillEntries(texts, freshTexts);
                    break;
                case IEnumerable<SettingGroup> groups:
                    foreach (var group in groups)
                        FillGroup(group);
                    break;
            }
        }
    }

    private static void FillGroup(SettingGroup group)
    {
        var type = group.GetType();
        FillFields(SettingFields.Of(type), group, Activator.CreateInstance(type)!);
    }

    /// <summary>A list may have grown. What lies beyond a new level's is like its last entry.</summary>
    private static void FillEntries(List<string> texts, List<string> freshTexts)
    {
        for (var i = 0; i < texts.Count; i++)
            if (texts[i].Length == 0)
                texts[i] = freshTexts[Math.Min(i, freshTexts.Count - 1)];
    }
}
