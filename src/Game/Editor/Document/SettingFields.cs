using System.Reflection;

namespace Pelloria.Game;

/// <summary>
/// Finds the settings of a level, so that the same can be done with all of them: these are the public fields of
/// <see cref="EditorLevel"/> and of the <see cref="SettingGroup"/>s in its lists. Their names are never stored, so they
/// can be changed.
/// </summary>
internal static class SettingFields
{
    internal static readonly FieldInfo[] OfLevel = Of(typeof(EditorLevel));

    internal static FieldInfo[] Of(Type type) => type.GetFields(BindingFlags.Public | BindingFlags.Instance);
}
