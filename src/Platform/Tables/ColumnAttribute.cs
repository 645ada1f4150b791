namespace Pelloria.Platform;

/// <summary>
/// The column in which <see cref="RowMapper"/> keeps a member, where that has another name than the member.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ColumnAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
