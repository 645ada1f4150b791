using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The open screens; the one on top has the player's attention.</summary>
public partial class StackManager : Singleton<StackManager>
{
    /// <summary>Opened (true) or closed, and the name of the screen.</summary>
    public static event Action<bool, string>? OnScreenStatusUpdatedEvent;

    public static StackManager instance => Instance;

    public List<SceneObject> GameWindowStack = [];

    public SceneObject? PeekScreen() => GameWindowStack.Count > 0 ? GameWindowStack[^1] : null;

    public string PeekScreenName()
    {
        var top = PeekScreen();
        return top == null ? "" : top.Name;
    }

    public void PushScreen(SceneObject screen)
    {
        if (!GameWindowStack.Contains(screen)) GameWindowStack.Add(screen);
    }

    public bool isScreenAvailable(string screenName) => GameWindowStack.Any(screen => screen.Name == screenName);

    public void InvokeScreenStatusUpdate(bool isSpawned, string popupName) =>
        OnScreenStatusUpdatedEvent?.Invoke(isSpawned, popupName);

    /// <summary>Opens a screen by its name.</summary>
    public SceneObject? SpawnUIScreen(string _screenName, bool doRequireLoading, float loadTime = 0) => null;

    /// <summary>Tells the player something in a window of its own; both texts go by their ids.</summary>
    public void ShowMessage(string titleID, string messageID, bool doSetAsLastSibling) => Log.Info($"{titleID}: {messageID}");
}
