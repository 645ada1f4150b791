namespace Pelloria.Game;

public enum VerticalAlignment
{
    Top = 0,
    Center = 1,
    Bottom = 2,
}
