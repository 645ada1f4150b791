namespace Pelloria.Game;

/// <summary>Sweets of a colour, or of any, that hurt a boss.</summary>
public sealed class DamagingColour : Option
{
    public string Damage = EditorLevel.NotSet;
}
