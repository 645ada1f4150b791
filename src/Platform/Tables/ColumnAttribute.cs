namespace Pelloria.Platform;

/// <summary>
/// The attribute of a row in which <see cref="RowMapper"/> keeps a member, when that has another name than the member.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ColumnAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
