namespace Pelloria.Engine;

/// <summary>
/// Reads settings such as "rate=30 glow" from a line of a data file into the public properties and fields of an object.
/// </summary>
internal static class DataSettings
{
    /// <param name="skip">How many words of the line come before its settings.</param>
    internal static void Apply(object target, TemplateLine line, int skip, Placeholders scope, TemplateFaults faults)
    {
        var settings = SettingLookup.Of(target.GetType());
        foreach (var word in line.Words.Skip(skip))
        {
            // A word alone switches something on.
            var key = word.Key ?? word.Value;
            var text = word.Key is null ? "true" : scope.Fill(word.Value);
            if (!settings.TryGetValue(key, out var setting))
                faults.Add(line, $"no setting \"{key}\" here");
            else if (TextValue.TryRead(setting.Type, text, out var value))
                setting.Set(target, value);
            else
                faults.Add(line, $"{key}: \"{text}\" is not understood");
        }
    }
}
