namespace Pelloria.Engine;

/// <summary>
/// Small values by key that outlive the program: whole numbers, decimals and texts. A key that was never set is absent,
/// which is not the same as 0. They save themselves shortly after a change.
/// </summary>
public static class Settings
{
    private static SettingsStore Store => Stage.Current.Service<SettingsStore>();

    public static bool Has(string key) => Store.Has(key);

    public static int GetInt(string key, int defaultValue = 0) => Store.GetInt(key, defaultValue);

    public static float GetFloat(string key, float defaultValue = 0) => Store.GetFloat(key, defaultValue);

    public static string GetText(string key, string defaultValue = "") => Store.GetText(key, defaultValue);

    public static void SetInt(string key, int value) => Store.Set(key, value);

    /// <summary>Adds one; a key that was never set begins at 0.</summary>
    public static void Increment(string key) => SetInt(key, GetInt(key) + 1);

    public static void SetFloat(string key, float value) => Store.Set(key, value);

    public static void SetText(string key, string value) => Store.Set(key, value);

    public static void Delete(params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            Store.Delete(key);
    }

    /// <inheritdoc cref="SettingsStore.Replace"/>
    public static void Replace(
        Predicate<string> shouldRemove,
        IEnumerable<KeyValuePair<string, object>> replacements
    ) => Store.Replace(shouldRemove, replacements);

    /// <summary>Writes what has changed before it returns. Needed only where the next moment may be the last.</summary>
    public static void Save() => Store.Save();
}
