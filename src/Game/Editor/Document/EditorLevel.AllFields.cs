using System.Collections;
using System.Reflection;
using System.Text;

namespace Pelloria.Game;

/// <summary>
/// What is done with all settings of a level alike: to compare them, to reset them, and to fill emptied ones.
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>The public fields are the settings.</summary>
    private static readonly FieldInfo[] Fields = typeof(EditorLevel).GetFields(
        BindingFlags.Public | BindingFlags.Instance
    );

    /// <summary>All settings in one text, to see whether any was changed.</summary>
    protected string AllFields()
    {
        var text = new StringBuilder();
        foreach (var field in Fields)
            Tell(field.GetValue(this));
        return text.ToString();

        void Tell(object? value)
        {
            if (value is IEnumerable all and not string)
                foreach (var one in all)
                    Tell(one);
            else
                text.Append(value);
            text.Append('\n');
        }
    }

    /// <summary>Gives settings back what they say in a new level.</summary>
    /// <param name="isMeant">Whether the setting of this name is one of them.</param>
    protected void Restore(Func<string, bool> isMeant)
    {
        var fresh = new GameEditor();
        foreach (var field in Fields.Where(field => isMeant(field.Name)))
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

    /// <summary>
    /// What stands for these when they are empty depends on the rest of the level: <see cref="Complete"/> knows it.
    /// </summary>
    private static readonly HashSet<string> FilledLater =
    [
        nameof(Star1Score),
        nameof(Star2Score),
        nameof(Star3Score),
        nameof(RocketTargetChances),
        nameof(SecondBossAttackChances),
    ];

    /// <summary>Gives emptied settings the values of a new level, for the game could not read them empty.</summary>
    internal void FillEmptied()
    {
        var fresh = new GameEditor();
        foreach (var field in Fields.Where(field => !FilledLater.Contains(field.Name)))
        {
            var value = field.GetValue(fresh);
            switch (field.GetValue(this))
            {
                case "":
                    field.SetValue(this, value);
                    break;
                case List<string> texts when value is List<string> { Count: > 0 } first:
                    Fill(texts, first);
                    break;
                case List<List<string>> stages when value is List<List<string>> first:
                    foreach (var stage in stages)
                        Fill(stage, first[0]);
                    break;
            }
        }

        foreach (var (element, count) in SurpriseCounts.ToArray())
            if (count.Length == 0)
                SurpriseCounts.Remove(element);

        // A list may have grown. What lies beyond a new level's is like its last entry.
        static void Fill(List<string> texts, List<string> first)
        {
            for (var i = 0; i < texts.Count; i++)
                if (texts[i].Length == 0)
                    texts[i] = first[Math.Min(i, first.Count - 1)];
        }
    }
}
