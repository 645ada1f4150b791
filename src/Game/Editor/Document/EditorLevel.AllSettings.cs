using System.Collections;
using System.Reflection;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// What is done with all settings of a level alike: to compare them, to reset them, and to fill emptied ones.
/// <para>Settings are the public fields of this class, and of the groups of settings in its lists: a new one takes part
/// in all this by being there.</para>
/// </summary>
public abstract partial class EditorLevel
{
    private static FieldInfo[] SettingsOf(Type type) => type.GetFields(BindingFlags.Public | BindingFlags.Instance);

    private static readonly FieldInfo[] LevelSettings = SettingsOf(typeof(EditorLevel));

    // ---- Compare ----

    /// <summary>All settings in one text, to see whether any was changed.</summary>
    protected string AllSettings()
    {
        var text = new StringBuilder();
        foreach (var field in LevelSettings)
            Append(field.GetValue(this));
        return text.ToString();

        void Append(object? value)
        {
            switch (value)
            {
                case SettingGroup group:
                    foreach (var field in SettingsOf(group.GetType()))
                        Append(field.GetValue(group));
                    break;
                case IEnumerable entries and not string:
                    foreach (var entry in entries)
                        Append(entry);
                    break;
                default:
                    text.Append(value);
                    break;
            }

            text.Append('\n');
        }
    }

    // ---- Reset ----

    /// <summary>Gives settings back what they say in a new level.</summary>
    /// <param name="isMeant">Whether the setting of this name is one of them.</param>
    protected void Restore(Func<string, bool> isMeant)
    {
        var fresh = new GameEditor();
        foreach (var field in LevelSettings.Where(field => isMeant(field.Name)))
        {
            var (now, value) = (field.GetValue(this), field.GetValue(fresh));
            if (now is IDictionary table)
            {
                table.Clear();
            }
            else if (now is IList list)
            {
                list.Clear();
                foreach (var entry in (IList)value!)
                    list.Add(entry);
            }
            else
            {
                field.SetValue(this, value);
            }
        }
    }

    protected void Restore(params string[] settings) => Restore(settings.Contains);

    // ---- Fill what was emptied ----

    /// <summary>
    /// What stands for these when they are empty depends on the rest of the level: <see cref="Complete"/> knows it.
    /// </summary>
    private static readonly HashSet<string> FilledLater =
    [
        nameof(Star1Score),
        nameof(Star2Score),
        nameof(Star3Score),
        nameof(RocketTargetChances),
        nameof(SecondBossAttacks),
    ];

    /// <summary>Gives emptied settings the values of a new level, for the game could not read them empty.</summary>
    internal void FillEmptied()
    {
        FillEmptied(this, new GameEditor(), LevelSettings.Where(field => !FilledLater.Contains(field.Name)));
        foreach (var (element, count) in SurpriseCounts.ToArray())
            if (count.Length == 0)
                SurpriseCounts.Remove(element);
    }

    /// <param name="fresh">A new object of the same type, which has the values.</param>
    private static void FillEmptied(object owner, object fresh, IEnumerable<FieldInfo> settings)
    {
        foreach (var field in settings)
        {
            var freshValue = field.GetValue(fresh);
            switch (field.GetValue(owner))
            {
                case "":
                    field.SetValue(owner, freshValue);
                    break;
                case List<string> texts when freshValue is List<string> { Count: > 0 } freshTexts:
                    FillEmptied(texts, freshTexts);
                    break;
                case IEnumerable<SettingGroup> groups:
                    foreach (var group in groups)
                        FillEmptied(group, Activator.CreateInstance(group.GetType())!, SettingsOf(group.GetType()));
                    break;
            }
        }
    }

    /// <summary>A list may have grown. What lies beyond a new level's is like its last entry.</summary>
    private static void FillEmptied(List<string> texts, List<string> freshTexts)
    {
        for (var i = 0; i < texts.Count; i++)
            if (texts[i].Length == 0)
                texts[i] = freshTexts[Math.Min(i, freshTexts.Count - 1)];
    }
}
