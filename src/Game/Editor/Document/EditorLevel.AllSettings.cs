using System.Collections;
using System.Reflection;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// What is done with all settings of a level alike: to compare them, to reset them, and to fill emptied ones.
/// <para>Settings are the public fields of <see cref="EditorLevel"/> and of the <see cref="SettingGroup"/>s in its
/// lists. A new field takes part in all this by being public. Names of fields are never stored, so that they can be
/// changed.</para>
/// </summary>
public abstract partial class EditorLevel
{
    private static readonly FieldInfo[] LevelSettings = SettingsOf(typeof(EditorLevel));

    private static FieldInfo[] SettingsOf(Type type) => type.GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>A level with the settings of a new one. This class itself is abstract.</summary>
    private static EditorLevel NewLevel() => new GameEditor();

    // ---- Compare ----

    /// <summary>Writes all settings into one text, to see whether any was changed.</summary>
    protected string SettingsAsText()
    {
        var text = new StringBuilder();
        AppendAll(LevelSettings, this);
        return text.ToString();

        void AppendAll(FieldInfo[] settings, object owner)
        {
            foreach (var setting in settings)
                Append(setting.GetValue(owner));
        }

        void Append(object? value)
        {
            switch (value)
            {
                case SettingGroup group:
                    AppendAll(SettingsOf(group.GetType()), group);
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
    /// <param name="names">Names of the fields.</param>
    protected void Restore(params string[] names) =>
        RestoreFields(LevelSettings.Where(field => names.Contains(field.Name)));

    protected void RestoreAll() => RestoreFields(LevelSettings);

    protected void RestoreAllBut(params string[] names) =>
        RestoreFields(LevelSettings.Where(field => !names.Contains(field.Name)));

    private void RestoreFields(IEnumerable<FieldInfo> settings)
    {
        var newLevel = NewLevel();
        foreach (var setting in settings)
        {
            var newValue = setting.GetValue(newLevel);
            switch (setting.GetValue(this))
            {
                // A new level has nothing in its tables.
                case IDictionary table:
                    table.Clear();
                    break;
                case IList list:
                    list.Clear();
                    foreach (var entry in (IList)newValue!)
                        list.Add(entry);
                    break;
                default:
                    setting.SetValue(this, newValue);
                    break;
            }
        }
    }

    // ---- Fill what was emptied ----

    /// <summary>
    /// What stands for these when they are empty depends on the rest of the level: <see cref="Complete"/> knows it.
    /// </summary>
    private static readonly string[] FilledLater =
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
        FillEmptiedFields(LevelSettings.Where(field => !FilledLater.Contains(field.Name)), this, NewLevel());
        foreach (var (element, count) in SurpriseCounts.ToArray())
            if (count.Length == 0)
                SurpriseCounts.Remove(element);
    }

    /// <param name="fresh">A new object of the same type as the owner. It has the values.</param>
    private static void FillEmptiedFields(IEnumerable<FieldInfo> settings, object owner, object fresh)
    {
        foreach (var setting in settings)
        {
            var freshValue = setting.GetValue(fresh);
            switch (setting.GetValue(owner))
            {
                case "":
                    setting.SetValue(owner, freshValue);
                    break;
                case List<string> texts when freshValue is List<string> { Count: > 0 } freshTexts:
                    FillEmptiedEntries(texts, freshTexts);
                    break;
                case IEnumerable<SettingGroup> groups:
                    foreach (var group in groups)
                        FillEmptiedFields(
                            SettingsOf(group.GetType()),
                            group,
                            Activator.CreateInstance(group.GetType())!
                        );
                    break;
            }
        }
    }

    /// <summary>A list may have grown. What lies beyond a new level's is like its last entry.</summary>
    private static void FillEmptiedEntries(List<string> texts, List<string> freshTexts)
    {
        for (var i = 0; i < texts.Count; i++)
            if (texts[i].Length == 0)
                texts[i] = freshTexts[Math.Min(i, freshTexts.Count - 1)];
    }
}
