namespace Pelloria.Game;

/// <summary>
/// The button with which players of some telephones recommend the game. The makers' package draws it, and knows whether
/// it was pressed.
/// </summary>
/// <param name="pack">Belongs to the same package, and knows what the system shows now.</param>
public sealed class PlusOneButton(UtilityPack pack)
{
    /// <summary>Name of the button's class in the package.</summary>
    public string ClassName = "";

    /// <summary>The page that is recommended.</summary>
    public string Url = "";

    /// <summary>Which text stands beside the button, by the package's own numbers.</summary>
    public int Annotation;

    /// <summary>How large the button is, by the package's own numbers.</summary>
    public int Size;

    public void Initialize(bool showLog) => Call("initialize", pack.Activity, Url, showLog);

    /// <param name="x">Pixels of the telephone's screen, like the other one.</param>
    public void Show(int x, int y)
    {
        Call("onCreated");
        Call("onStarted");
        Call("onResumed");
        Call("GooglePlusOneButtonShown", x, y, Annotation, Size);
    }

    public void Resume() => Call("onResumed");

    public void Remove()
    {
        Call("onStopped");
        Call("removePlus", pack.Activity);
    }

    /// <summary>Whether the player has recommended the game.</summary>
    public bool IsPressed() => Call("liked", pack.Activity) is true;

    private object? Call(string method, params object?[] arguments) => UtilityPack.Native(ClassName, method, arguments);
}
