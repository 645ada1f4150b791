namespace Pelloria.Game;

/// <summary>
/// What kind of value <see cref="PhoneSystem.ReadSharedValue"/> looks for. The numbers are those of the makers'
/// package.
/// </summary>
public enum SharedValueKind
{
    Integer = 1,
    Float = 2,
    Long = 3,
    Text = 4,
    Boolean = 5,
}
