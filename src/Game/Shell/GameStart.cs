using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the program opens first.</summary>
public static class GameStart
{
    private const string MainScene = "MainScene";
    private const string Sweets = "Sweets";

    /// <summary>A level that is to be opened at once instead of the start screen.</summary>
    public static int? WantedLevel { get; private set; }

    public static void Open(int? level = null)
    {
        WantedLevel = level;
        Scenes.Load(Templates.Exists(Scenes.Folder + MainScene) ? MainScene : Sweets);
    }
}
