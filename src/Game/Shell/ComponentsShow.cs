using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The designers' box for those who look for something: each component at work in a frame, with its name. As only few
/// of them move while the window keeps its shape, the layout is upright and wide in turn.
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
                Templates.Load("Gallery/Sample")!.Spawn(shown.Require("frames")).Require<ComponentSample>().Original = sample;
        }

        CallRepeating(nameof(Turn), TurnTime, TurnTime);
    }

    public void Turn()
    {
        var layout = OrientationDetector.Instance;
        layout.LayOut(OrientationDetector.IsLandscape ? OrientationDetector.Portrait : OrientationDetector.LandscapeLeft);
    }

    // ---- What samples ask for that no template can say ----

    /// <summary>For what works as soon as it is shown: it waits for a press, and ends with the next one.</summary>
    private void OnPlay(Button button)
    {
        foreach (var part in button.Object.Children) part.SetActive(!part.ActiveSelf);
    }

    private void OnHand(InView sweet) => sweet.Object.GetBelow<DraggingHand>()!.StartDragging(sweet.Object, 1, 0, 0);

    private void OnLead(InView board) =>
        board.Object.Require<HandBetweenCells>().StartLeading(board.Object.Require("from"), board.Object.Require("to"), board.Object.Require("Hand"), 0, 0, 0, -0.4f);

    /// <summary>Without one its counters have nothing to show.</summary>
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

    private void OnClap(Button girl) => girl.Object.Require<GirlOnPlatform>().React("Power", 0);
}

/// <summary>A frame with one component at work: it begins when it comes into view, anew with a tap, and after it has gone away.</summary>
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
        // What is no interface element measures in cells of the board.
        shown = Original!.Copy(Object.Require(Original.Rect is null ? "stage/board" : "stage"));
        shown.Name = Original.Name;
        StartRoutine(nameof(Return));
    }

    public void OnEnd()
    {
        StopRoutine(nameof(Return));
        if (shown != null) Destroy(shown);
    }

    private IEnumerator<Wait> Return()
    {
        while (shown != null) yield return Wait.Frame;
        yield return Wait.Seconds(Pause);
        OnBegin();
    }
}
