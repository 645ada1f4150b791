namespace Pelloria.Engine;

/// <summary>
/// One of the items that a family stands for, with the values of its placeholders: "sweet_1" of "sweet_{c}", where "c"
/// is 1.
/// </summary>
public sealed record FamilyMember(string Name, Dictionary<string, string> Values)
{
    internal FamilyMember With(string placeholder, string value) =>
        new(
            Name.Replace($"{{{placeholder}}}", value),
            new Dictionary<string, string>(Values) { [placeholder] = value }
        );
}
