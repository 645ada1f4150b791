using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Explains the button that brings a boost for an advertising clip, once to each player, before their newest level.
/// </summary>
internal static class BoostClipHelp
{
    private const float Delay = 0.7f;

    /// <summary>Settings key: there once the button has been explained.</summary>
    internal const string ShownKey = "BoostVideoHelpShown";

    /// <summary>Shows the help when the player has had a moment to look at the window.</summary>
    internal static IEnumerator<Wait> ShowSoon(SceneObject help)
    {
        // As in ReplayHelp: whoever has opened the window disables the input after this, for a shorter time.
        yield return Wait.Frame;
        // The input opens by itself: if the window closes now, this routine ends with it, and could not open it.
        InputController.Instance.DisableInputFor(Delay);
        yield return Wait.Seconds(Delay);
        Settings.SetInt(ShownKey, 1);
        help.SetActive(true);
        // Any tap removes the help. One that was meant for what lay there before must not.
        InputController.Instance.IgnoreStrayTaps();
    }
}
