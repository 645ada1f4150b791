namespace Pelloria.Platform;

/// <summary>Collects the values of an SQL command, while its text is put together with their marks.</summary>
internal sealed class SqlValues
{
    private readonly List<object?> values = [];

    internal object?[] All => [.. values];

    /// <returns>The mark that stands for the value in the text: "@0" for the first one.</returns>
    internal string Add(object? value)
    {
        values.Add(value);
        return $"@{values.Count - 1}";
    }
}
