using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows designers the components that stand ready for templates: each is at work in a frame, with its name. The layout
/// changes between upright and wide every two seconds, because many of them do something only then. This is the scene
/// "Components".
/// </summary>
public sealed class ComponentsShow : Component
{
    private const float TurnTime = 2;

    /// <summary>Hidden; has a child for each group, with one for each component, named after it.</summary>
    public SceneObject? Samples;

    public SceneObject? List;

    protected override void OnStart()
    {
        BeginTournament();
        foreach (var group in Samples!.Children)
        {
            var shown = Templates.Load("Gallery/Group")!.Spawn(List);
            shown.Require("title").Require<TextView>().Text = group.Name;
            foreach (var sample in group.Children)
                Templates.Load("Gallery/Sample")!.Spawn(shown.Require("frames")).Require<ComponentSample>().Original =
                    sample;
        }

        CallRepeating(nameof(Turn), TurnTime, TurnTime);
    }

    public void Turn()
    {
        var layout = OrientationDetector.Instance;
        layout.LayOut(
            OrientationDetector.IsLandscape ? OrientationDetector.Portrait : OrientationDetector.LandscapeLeft
        );
    }

    // ---- Called by samples in the scene ----

    /// <summary>Shows what works as soon as it is seen, and hides it with the next press.</summary>
    private void OnPlay(Button button)
    {
        foreach (var part in button.Object.Children)
            part.SetActive(!part.ActiveSelf);
    }

    private void OnHand(InView sweet) =>
        sweet.Object.GetBelow<DraggingHand>()!.ShowDrag(sweet.Object, way: Vector2.UnitX);

    /// <summary>Without a tournament its counters have nothing to show.</summary>
    private static void BeginTournament()
    {
        LeagueManager.Instance.SetCurrentTournament(LeagueTournamentType.Blast);
        BlastTournamentController.Instance.RunSample(1250);
        foreach (var timer in (ISlotClock[])[BlastTournamentClock.Instance, StarTournamentClock.Instance])
        {
            timer.MoveEnd(TimeSpan.FromHours(1));
            timer.StartTimer();
        }
    }
}
