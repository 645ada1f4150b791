using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hears what a telephone's system tells the game: that memory is short, or which button of a message the player has
/// pressed. The makers' package calls these methods by their names, which therefore stay as they are.
/// </summary>
public sealed class PhoneSignals : Component
{
    /// <summary>How short of memory the system is, by its own numbers. It also tells of lesser needs.</summary>
    private const string Low = "10",
        CriticallyLow = "15";

    /// <summary>
    /// The player has answered <see cref="PhoneSystem.ShowMessage"/>. The number is that of the button, from 0; the
    /// text is what the package tells with it.
    /// </summary>
    public static event Action<int, string>? MessageAnswered;

    /// <summary>The player has pressed the <see cref="RecommendButton"/>. The text comes from the package.</summary>
    public static event Action<string>? GameRecommended;

    protected override void OnCreate() => Object.OutlivesScenes = true;

    public void OnTrimMemory(string need)
    {
        if (need is Low or CriticallyLow)
            SpareMemory.Release();
    }

    public void OnPlusOneButtonClicked(string text) => Listeners.Call(GameRecommended, text);

    public void onPositiveButtonClicked(string text) => Listeners.Call(MessageAnswered, 0, text);

    public void onNegativeButtonClicked(string text) => Listeners.Call(MessageAnswered, 1, text);

    public void onNeutralButtonClicked(string text) => Listeners.Call(MessageAnswered, 2, text);
}
