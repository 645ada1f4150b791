using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows during a level that the player has got a power for a clip.</summary>
public partial class LevelScreen
{
    /// <summary>
    /// Shows a power that the player has got already: it comes out of a box and flies to its button, which then counts
    /// it.
    /// </summary>
    internal void ReceivePower(int id) => StartRoutine(Receive(id));

    private IEnumerator<Wait> Receive(int id)
    {
        if (Power.Of(id)?.Reward is { } kind && ButtonOf(id) is { } button && RewardBoxWindow.Open() is { } box)
        {
            box.StartRoutine(box.ShowPowerReward(kind, button, landsOnCorner: true));
            while (box != null)
                yield return Wait.Frame;
            Sparkle(button);
        }

        ShowPowerCount(id);
    }
}
