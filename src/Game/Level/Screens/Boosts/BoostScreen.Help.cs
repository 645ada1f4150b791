using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Points out the boosts to a player for whom they have just been unlocked: all of the window but them goes dark until
/// a tap.
/// </summary>
public partial class BoostScreen
{
    private const float BoostHelpDelay = 0.7f,
        BoostHelpFade = 0.2f;

    public bool IsHelpShown { get; private set; }

    /// <summary>Covers all but the boosts, and holds the words about them. Known from the first help on.</summary>
    public SceneObject? HelpDarkness { get; private set; }

    private void PlanBoostHelp()
    {
        if (!IsHelpShown)
            StartRoutine(ShowBoostHelp(BoostHelpDelay));
    }

    public IEnumerator<Wait> ShowBoostHelp(float delay)
    {
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(delay);
        InputController.Instance.EnableInput();
        HelpDarkness = PowerContainer == null ? null : PowerContainer.Find("blackbg");
        if (HelpDarkness is not { ActiveSelf: false })
            yield break;
        IsHelpShown = true;
        HelpDarkness.SetActive(true);
        LiftBoosts();
        // The darkness lies over "Play" now, and any tap removes it. One that was meant for "Play" must not.
        InputController.Instance.IgnoreStrayTaps();
    }

    public void OnDarknessPressed() => HideBoostHelp();

    public void HideBoostHelp()
    {
        if (!IsHelpShown || HelpDarkness == null)
            return;
        IsHelpShown = false;
        var help = HelpDarkness.Require<GroupAlpha>();
        // While it fades, taps already reach what lies below.
        help.TakesTouches = false;
        help.DoFade(0, BoostHelpFade).OnComplete(RemoveBoostHelp);
    }

    /// <summary>
    /// Removes the help at once, also one that is still fading, and makes it ready for the next time.
    /// </summary>
    private void RemoveBoostHelp()
    {
        IsHelpShown = false;
        if (HelpDarkness == null)
            return;
        Tween.Stop(HelpDarkness);
        HelpDarkness.SetActive(false);
        var help = HelpDarkness.Require<GroupAlpha>();
        (help.Alpha, help.TakesTouches) = (1, true);
        LowerBoosts();
    }

    /// <summary>Draws the buttons of the boosts above the darkness.</summary>
    private void LiftBoosts()
    {
        const int aboveDarkness = 5;
        foreach (var id in BoostIds)
            if (ButtonOf(id) is { } button)
                button.GetOrAdd<SortingGroup>().SortingOrder = aboveDarkness;
    }

    private void LowerBoosts()
    {
        foreach (var id in BoostIds)
            if (ButtonOf(id) is { } button && button.Get<SortingGroup>() is { } lifted)
                Destroy(lifted);
    }
}
