namespace Pelloria.Game;

/// <summary>
/// A honey bee in the level editor. It sits in a jar, and throws honey jars onto other cells when it is freed.
/// </summary>
public sealed class HoneyBeeSettings : SettingGroup
{
    /// <summary>Hits until the bee is free.</summary>
    public string Hits = "0";

    /// <summary>How many honey jars it makes.</summary>
    public string Jars = "0";

    /// <summary>How many sweets each of these jars takes: "5/6".</summary>
    public string JarNeeds = "0";

    public string JarColumns = FromTopRule.AnyColumn;

    /// <summary>
    /// The entry from which the bee was read, and all settings as they were then; null for a new bee.
    /// </summary>
    private (string Entry, string Settings)? asRead;

    /// <summary>
    /// The bee as documents have it: "5_3_2_-1". Older documents only have "5_3_2", so a bee that nobody has changed is
    /// written as it was read.
    /// </summary>
    internal string Entry => asRead is { } old && old.Settings == AllSettings ? old.Entry : AllSettings;

    private string AllSettings => string.Join('_', Hits, Jars, JarNeeds, JarColumns);

    internal void Read(string entry)
    {
        var parts = entry.Split('_');
        if (parts.Length < 3)
            throw new LevelException("HoneyBee/BeeCount", $"\"{entry}\" needs three parts");
        (Hits, Jars, JarNeeds) = (parts[0], parts[1], parts[2]);
        if (parts.Length > 3)
            JarColumns = parts[3];
        asRead = (entry, AllSettings);
    }
}
