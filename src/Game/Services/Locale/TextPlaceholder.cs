namespace Pelloria.Game;

/// <summary>A mark in a text, such as "###", and what is shown in its place.</summary>
public sealed class TextPlaceholder(string key, string value)
{
    public string Key { get; set; } = key;

    public string Value { get; set; } = value;
}
