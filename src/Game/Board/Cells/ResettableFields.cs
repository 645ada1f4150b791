using System.Collections;
using System.Reflection;

namespace Pelloria.Game;

/// <summary>The field lasts until the next step of a cascade.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerStepAttribute : Attribute;

/// <summary>The field lasts until the board is still after a move or a power.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerMoveAttribute : Attribute;

/// <summary>
/// The field lasts until the player's next move or power begins: the end of the move still asks for it.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class UntilNextMoveAttribute : Attribute;

/// <summary>
/// Sets the fields with one of these attributes back to what they are on a new board. Lists, which are empty there, are
/// emptied.
/// </summary>
internal sealed class ResettableFields<TMark>
    where TMark : Attribute
{
    private readonly List<(object Owner, FieldInfo Field, object? Value)> kept = [];

    internal void Keep<TOwner>(TOwner owner)
        where TOwner : notnull
    {
        foreach (var field in Marked<TOwner>.Fields)
            kept.Add((owner, field, field.GetValue(owner)));
    }

    internal void Restore()
    {
        foreach (var (owner, field, value) in kept)
        {
            // Others may hold the list itself.
            if (value is IList)
                ((IList)field.GetValue(owner)!).Clear();
            else
                field.SetValue(owner, value);
        }
    }

    private static class Marked<TOwner>
    {
        internal static readonly FieldInfo[] Fields =
        [
            .. typeof(TOwner)
                .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .Where(field => field.IsDefined(typeof(TMark)))
                .Select(field =>
                    field.FieldType.IsValueType || typeof(IList).IsAssignableFrom(field.FieldType)
                        ? field
                        : throw new InvalidOperationException(
                            $"{field.Name} is neither a value nor a list: nobody knows how to make it new"
                        )
                ),
        ];
    }
}
