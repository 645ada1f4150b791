namespace Pelloria.Game;

/// <summary>The level editor's switch. In the game it is off.</summary>
public static class GameEditor
{
    public static bool withCreator;
}
