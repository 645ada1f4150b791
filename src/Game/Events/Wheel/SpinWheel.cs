using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One of the two wheels for more moves, the free one or the one that costs coins, and the button that stops it.
/// <see cref="SpinScreen"/> shows one of them.
/// </summary>
internal sealed class SpinWheel(SceneObject wheel, SceneObject? stopButton)
{
    /// <summary>What turns.</summary>
    public SceneObject Object { get; } = wheel;

    /// <summary>Read once, for the texts on the wheel change when they are shown.</summary>
    public SpinPrizes Prizes => field ??= new SpinPrizes(Object);

    public void Show(bool isShown)
    {
        Object.SetActive(isShown);
        stopButton.SetShown(isShown);
    }

    /// <summary>
    /// The stop button is green while it can be pressed, otherwise grey. The template names the two parts differently.
    /// </summary>
    public void SetStopEnabled(bool isAllowed)
    {
        if (stopButton == null)
            return;
        stopButton.ShowPart("Green-Stop", isAllowed);
        stopButton.ShowPart("Gray_Stop", !isAllowed);
    }
}
