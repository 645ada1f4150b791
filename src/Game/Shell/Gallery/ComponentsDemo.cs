using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows designers the components that stand ready for templates: nearly all are at work here, each in a frame with its
/// name. The layout changes between upright and wide again and again, because many of them do something only then.
/// Belongs to the scene "Components", which has the samples.
/// </summary>
public sealed class ComponentsDemo : Component
{
    /// <summary>Seconds between two changes of the layout.</summary>
    private const float TurnTime = 2;

    private const int SamplePoints = 1250;

    /// <summary>Hidden; has a child for each group, with one for each component, named after it.</summary>
    public SceneObject? Samples;

    public SceneObject? List;

    protected override void OnStart()
    {
        StartTournament();
        foreach (var group in Samples!.Children)
            ShowGroup(group);
        CallRepeating(nameof(ToggleOrientation), TurnTime, TurnTime);
    }

    private void ShowGroup(SceneObject group)
    {
        var shown = Templates.Load("Gallery/Group")!.Spawn(List);
        shown.Require("title").Require<TextView>().Text = group.Name;
        foreach (var sample in group.Children)
        {
            var frame = Templates.Load("Gallery/Sample")!.Spawn(shown.Require("frames"));
            frame.Require<ComponentSample>().Original = sample;
        }
    }

    public void ToggleOrientation()
    {
        var other = OrientationDetector.IsLandscape ? Orientation.Portrait : Orientation.Landscape;
        OrientationDetector.Instance.SetOrientation(other);
    }

    // ---- Called by samples in the scene ----

    /// <summary>Shows what lies below the button, for components that begin when they are shown, or hides it.</summary>
    private void OnPlay(Button button)
    {
        foreach (var part in button.Object.Children)
            part.SetActive(!part.ActiveSelf);
    }

    /// <summary>A sweet has come into view: a hand shows how to drag it.</summary>
    private void OnHand(InView sweet) =>
        sweet.Object.GetInChildren<DraggingHand>()!.ShowDrag(sweet.Object, way: Vector2.UnitX);

    /// <summary>Gives the counters of tournaments something to show.</summary>
    private static void StartTournament()
    {
        LeagueTournaments.SetCurrent(LeagueTournamentType.Blast);
        BlastTournamentController.Instance.RunSample(SamplePoints);
        foreach (var timer in (ISlotClock[])[BlastTournamentClock.Instance, StarTournamentClock.Instance])
        {
            timer.MoveEnd(TimeSpan.FromHours(1));
            timer.StartCountdown();
        }
    }
}
