namespace Pelloria.Game;

/// <summary>Sweets of a colour, or of any, that hurt a boss.</summary>
public sealed class HurtingColour : Option
{
    public string Damage = EditorLevel.NotSet;
}
