using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Ticks the rows of goals that are met, and lets the girl cheer.</summary>
public sealed class GoalTicks : BoardPart
{
    /// <summary>Where icon and tick stand in a ticked row.</summary>
    /// <param name="Icon">From the middle of the row; null if the icon stays where it is.</param>
    /// <param name="Tick">From the middle of the icon.</param>
    private sealed record Heights(float? Icon, float Tick);

    /// <summary>Sweets and bugs stand a little above the middle, and their tick hangs less low.</summary>
    private static readonly Heights OfSweetUpright = new(Icon: 15, Tick: -15),
        OfSweetInWideWindow = new(Icon: 7.5f, Tick: -7);

    private const float DefaultTickDrop = 25;

    /// <summary>Ticks the row of an objective. Trays have <see cref="TickTrays"/>.</summary>
    /// <param name="text">Its number.</param>
    /// <param name="tickDrop">How far the tick hangs below the icon.</param>
    internal void TickObjective(TextView? text, float tickDrop = DefaultTickDrop)
    {
        if (text == null)
            return;
        text.Text = "0";
        text.Object.SetActive(false);
        if (text.Object.Parent is not { } parent)
            return;
        ShowTickIn(new TickedRow(parent), new Heights(Icon: 0, Tick: -tickDrop));
    }

    /// <summary>The row of the trays places icon and tick by its own layout.</summary>
    internal void TickTrays(TextView text)
    {
        if (text.Object.Parent is not { } row)
            return;
        // The number has just gone. The icon moves into its place at once, and takes the tick along.
        var layout = row.Get<LayoutGroup>();
        if (layout != null && layout.Enabled)
            layout.Rebuild();

        if (row.Find(ObjectiveRow.Tick) is not { } tick)
            return;
        ShowBurst(tick);
        StartRoutine(RevealTick(tick));
    }

    /// <summary>Ticks the row of an order, after its number was seen to reach 0.</summary>
    internal void TickOrder(Order order)
    {
        var text = order.TallyOn(Board).Text;
        if (text == null)
            return;
        text.Text = "0";
        if (text.Object.Parent is { } row)
            StartRoutine(ReplaceNumber(text, new TickedRow(row), order));
    }

    private IEnumerator<Wait> ReplaceNumber(TextView text, TickedRow row, Order order)
    {
        const float timeToSeeZero = 0.2f;

        if (row.Tick == null)
            yield break;
        yield return Wait.Seconds(timeToSeeZero);
        text.Object.SetActive(false);
        ShowTickIn(row, HeightsFor(order));
    }

    private static Heights HeightsFor(Order order)
    {
        var isSweetOrBug = OrderId.SweetColour(order.Id) is not null || order.Id == OrderId.GoodBug;
        if (isSweetOrBug)
            return IsPortrait ? OfSweetUpright : OfSweetInWideWindow;
        return new Heights(Icon: order.KeepsIconPlace ? null : 0, Tick: -order.TickDrop);
    }

    private void ShowTickIn(TickedRow row, Heights heights)
    {
        row.Arrange(heights.Icon, heights.Tick);
        if (row.Tick is not { } tick)
            return;
        // The burst marks where the tick will stand. The icon, which carries the tick, slides there only now.
        ShowBurst(tick);
        row.ShowIconSliding();
        StartRoutine(RevealTick(tick));
    }

    private static void ShowBurst(SceneObject tick) =>
        ParticleSpawner.ParticlePool.Spawn("checkmark", position: tick.Position with { Z = -1 });

    /// <summary>The tick is heard at once, and seen when its burst is over.</summary>
    private IEnumerator<Wait> RevealTick(SceneObject tick)
    {
        const float burstTime = 1.25f;

        PlaySound(BoardClips.Instance.GoalTicked);
        MakeGirlCheer();
        yield return Wait.Seconds(burstTime);
        if (tick != null)
            tick.SetActive(true);
    }

    private void MakeGirlCheer()
    {
        var girl = GirlCharacter.Instance;
        if (girl == null)
            return;
        if (Board.Goals.AreObjectivesMet())
            girl.OnLevelComplete();
        else
            girl.OnObjectiveComplete();
    }
}
