using System.Collections.Immutable;
using System.Globalization;

namespace Pelloria.Engine;

/// <summary>
/// The values behind <see cref="Settings"/>: one readable file in the data folder, or memory only without one.
/// </summary>
public sealed class SettingsStore : StageService
{
    private const string FileName = "settings.json";

    private readonly Lock changes = new();

    /// <summary>Replaced with every change, so that whoever reads or saves it needs no lock.</summary>
    private volatile ImmutableSortedDictionary<string, object> values = SettingsFormat.Empty;

    protected internal override void OnAttach()
    {
        if (Stage.DataFolder is not null)
            values = Stage.Service<PlayerFiles>().Read(FileName, SettingsFormat.Parse) ?? values;
    }

    protected internal override void OnEnd() => Save();

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int defaultValue) =>
        Get(key) switch
        {
            int whole => whole,
            float value => (int)value,
            _ => defaultValue,
        };

    public float GetFloat(string key, float defaultValue) =>
        Get(key) switch
        {
            float value => value,
            int whole => whole,
            _ => defaultValue,
        };

    public string GetText(string key, string defaultValue) => Get(key) as string ?? defaultValue;

    public void Set(string key, object value)
    {
        if (value is float number && !float.IsFinite(number))
        {
            Log.Error(
                $"Setting \"{key}\" cannot be {number.ToString(CultureInfo.InvariantCulture)}; it keeps its value"
            );
            return;
        }

        Change(old => old.TryGetValue(key, out var present) && present.Equals(value) ? old : old.SetItem(key, value));
    }

    public void Delete(string key) => Change(old => old.Remove(key));

    /// <summary>All values of some keys go, and others come in their place, in one change.</summary>
    public void Replace(Predicate<string> shouldRemove, IEnumerable<KeyValuePair<string, object>> replacements) =>
        Change(old => old.RemoveRange(old.Keys.Where(key => shouldRemove(key))).SetItems(replacements));

    /// <summary>Whatever else has changed goes with it.</summary>
    public void Save()
    {
        if (Stage.DataFolder is not null)
            Stage.Service<PlayerFiles>().Flush();
    }

    private object? Get(string key) => values.GetValueOrDefault(key);

    private void Change(
        Func<ImmutableSortedDictionary<string, object>, ImmutableSortedDictionary<string, object>> change
    )
    {
        lock (changes)
        {
            var changed = change(values);
            if (changed == values)
                return;
            values = changed;
        }

        if (Stage.DataFolder is not null)
            Stage.Service<PlayerFiles>().Save(FileName, TakeSnapshot);
    }

    private Action<Stream> TakeSnapshot()
    {
        // Later changes replace "values", and not what it holds now.
        var snapshot = values;
        return file => SettingsFormat.Write(snapshot, file);
    }
}
