using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the program opens first.</summary>
public static class GameStart
{
    private const string MainScene = "MainScene";
    private const string Sweets = "Sweets";

    public static void Open() => Scenes.Load(Templates.Exists(Scenes.Folder + MainScene) ? MainScene : Sweets);
}
