using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the game which button of the system's messages was pressed. The package calls these methods by their names,
/// which therefore stay as they are.
/// </summary>
public sealed class UtilityPackEventListener : Component
{
    public static event Action<string>? PositiveButtonClicked,
        NegativeButtonClicked,
        NeutralButtonClicked,
        PlusOneClicked;

    public void OnPlusOneButtonClicked(string text) => Listeners.Call(PlusOneClicked, text);

    public void onPositiveButtonClicked(string text) => Listeners.Call(PositiveButtonClicked, text);

    public void onNegativeButtonClicked(string text) => Listeners.Call(NegativeButtonClicked, text);

    public void onNeutralButtonClicked(string text) => Listeners.Call(NeutralButtonClicked, text);
}
