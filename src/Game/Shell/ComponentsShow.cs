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

    // ---- Called by the samples: what a template can't say ----

    /// <summary>For what works as soon as it is shown: it waits for a press, and ends with the next one.</summary>
    private void OnPlay(Button button)
    {
        foreach (var part in button.Object.Children)
            part.SetActive(!part.ActiveSelf);
    }

    private void OnHand(InView sweet) =>
        sweet.Object.GetBelow<DraggingHand>()!.StartDragging(sweet.Object, x: 1, y: 0, removeTime: 0);

    private void OnLead(InView board) =>
        board
            .Object.Require<HandBetweenCells>()
            .StartLeading(
                board.Object.Require("from"),
                board.Object.Require("to"),
                board.Object.Require("Hand"),
                offsetX: 0,
                offsetY: 0,
                releaseX: 0,
                releaseY: -0.4f
            );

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

    private void OnClap(Button girl) => girl.Object.Require<GirlOnPlatform>().React("Power", number: 0);
}

/// <summary>
/// Shows one component at work in a frame. It begins when the frame comes into view, and anew with a tap or when its
/// object has destroyed itself.
/// </summary>
public sealed class ComponentSample : Component
{
    private const float Pause = 1;

    /// <summary>Stays hidden; what is seen is a copy.</summary>
    public SceneObject? Original;

    private SceneObject? shown;

    protected override void OnStart() => Object.Require("name").Require<TextView>().Text = Original!.Name;

    public void OnBegin()
    {
        OnEnd();
        // Objects without a rectangle are none of the interface: their units are those of the board.
        var stage = Original!.Rect is null ? "stage/board" : "stage";
        shown = Original.Copy(Object.Require(stage));
        shown.Name = Original.Name;
        StartRoutine(nameof(Return));
    }

    public void OnEnd()
    {
        StopRoutine(nameof(Return));
        if (shown != null)
            Destroy(shown);
    }

    private IEnumerator<Wait> Return()
    {
        while (shown != null)
            yield return Wait.Frame;
        yield return Wait.Seconds(Pause);
        OnBegin();
    }
}
