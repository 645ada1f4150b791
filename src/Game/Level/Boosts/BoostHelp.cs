using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points out the boosts to a player for whom they have just been unlocked: all of the window but them goes dark until
/// a tap.
/// </summary>
/// <param name="darkness">Covers all but the boosts, and holds the words about them.</param>
internal sealed class BoostHelp(SceneObject? darkness, BoostButtons buttons)
{
    private const float Delay = 0.7f,
        FadeTime = 0.2f;

    /// <summary>False as soon as the help begins to fade.</summary>
    internal bool IsShown { get; private set; }

    /// <summary>Shows the help when the player has had a moment to look at the window.</summary>
    internal IEnumerator<Wait> ShowSoon()
    {
        // As in ReplayHelp: whoever has opened the window disables the input after this, for a shorter time.
        yield return Wait.Frame;
        // The input opens by itself: if the window closes now, this routine ends with it, and could not open it.
        InputController.Instance.DisableInputFor(Delay);
        yield return Wait.Seconds(Delay);
        if (darkness == null || darkness.ActiveSelf)
            yield break;
        IsShown = true;
        darkness.SetActive(true);
        LiftButtons();
        // The darkness lies over "Play" now, and any tap removes it. One that was meant for "Play" must not.
        InputController.Instance.IgnoreStrayTaps();
    }

    internal void FadeOut()
    {
        if (!IsShown || darkness == null)
            return;
        IsShown = false;
        var help = darkness.Require<GroupAlpha>();
        // While it fades, taps already reach what lies below.
        help.TakesTouches = false;
        help.DoFade(0, FadeTime).OnComplete(Remove);
    }

    /// <summary>
    /// Removes the help at once, also one that is still fading, and makes it ready for the next time.
    /// </summary>
    internal void Remove()
    {
        IsShown = false;
        if (darkness == null || !darkness.ActiveSelf)
            return;
        Tween.Stop(darkness);
        darkness.SetActive(false);
        var help = darkness.Require<GroupAlpha>();
        (help.Alpha, help.TakesTouches) = (1, true);
        LowerButtons();
    }

    /// <summary>Draws the buttons of the boosts above the darkness.</summary>
    private void LiftButtons()
    {
        const int aboveDarkness = 5;
        foreach (var button in buttons.All)
            button.GetOrAdd<SortingGroup>().SortingOrder = aboveDarkness;
    }

    private void LowerButtons()
    {
        foreach (var button in buttons.All)
            if (button.Get<SortingGroup>() is { } lifted)
                EngineObject.Destroy(lifted);
    }
}
