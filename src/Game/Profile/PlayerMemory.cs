using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// The static field has what the game remembers of its player without storing it. It begins as 0, false, null or an
/// empty collection, and does so again when another player takes over the device. A logout alone is no such takeover.
/// </summary>
/// <remarks>
/// Only the player's own count gets this mark, and not the object around it: beside it there may be a limit that the
/// makers have set for everybody.
/// </remarks>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class PerPlayerAttribute : Attribute;

/// <summary>Empties all fields with <see cref="PerPlayerAttribute"/>.</summary>
internal static class PlayerMemory
{
    private const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Lazy<FieldInfo[]> MarkedFields = new(static () =>
        [
            .. typeof(PlayerMemory)
                .Assembly.GetTypes()
                .SelectMany(type => type.GetFields(AnyStatic | BindingFlags.DeclaredOnly))
                .Where(field => field.IsDefined(typeof(PerPlayerAttribute))),
        ]
    );

    /// <summary>To be called when another player takes over this device.</summary>
    internal static void Clear()
    {
        foreach (var field in MarkedFields.Value)
            Clear(field);
    }

    private static void Clear(FieldInfo field)
    {
        // Nothing else can take the place of a collection that is readonly, so it is emptied.
        if (field.IsInitOnly)
            field.FieldType.GetMethod(nameof(ICollection<>.Clear))!.Invoke(field.GetValue(obj: null), []);
        else
            // Sets numbers to 0, too.
            field.SetValue(obj: null, value: null);
    }
}
