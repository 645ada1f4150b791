using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Ticks the row of a goal that is met. The number goes, and the icon slides aside to make room for the tick.
/// </summary>
public sealed class GoalTicks : PartOfBoard
{
    /// <summary>
    /// An icon that has made room, and where it stood before. It is seen sliding only when the tick comes.
    /// </summary>
    private sealed record MovedIcon(SceneObject Icon, Vector3 From);

    /// <summary>Heights of icon and tick in a ticked row, from its middle.</summary>
    private sealed record Heights(float Icon, float Tick);

    /// <summary>Sweets and bugs move up a little, and their tick hangs less low.</summary>
    private static readonly Heights OfSweetUpright = new(Icon: 15, Tick: -15),
        OfSweetInWideWindow = new(Icon: 7.5f, Tick: -7);

    private const float UsualTickHeight = -25;

    /// <summary>How far the icon of a ticked row stands to the right of the row's middle.</summary>
    private const float TickedIconX = 30;

    /// <summary>Ticks the row of an objective. Trays have <see cref="TickTrays"/>.</summary>
    /// <param name="text">Its number.</param>
    /// <param name="tickHeight">From the middle of the icon.</param>
    internal void TickObjective(TextView? text, float tickHeight = UsualTickHeight)
    {
        if (text == null)
            return;
        text.Text = "0";
        text.Object.SetActive(false);
        if (text.Object.Parent is not { } row)
            return;
        StopLayout(row);
        PlaceTick(row, tickHeight);
        ShowTick(row, MoveIcon(row, height: 0));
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
        ShowTick(row, moved: null);
    }

    /// <summary>Ticks the row of an order, after its number was seen to reach 0.</summary>
    internal void TickOrder(Order order)
    {
        var text = order.TallyOn(Board).Text;
        if (text == null)
            return;
        text.Text = "0";
        if (text.Object.Parent is not { } row)
            return;
        StopLayout(row);
        if (row.Find(ObjectiveRow.Tick) != null)
            StartRoutine(ReplaceNumber(text, row, order));
    }

    private IEnumerator<Wait> ReplaceNumber(TextView text, SceneObject row, Order order)
    {
        const float timeToSeeZero = 0.2f;
        yield return Wait.Seconds(timeToSeeZero);
        text.Object.SetActive(false);
        var heights = HeightsFor(order);
        PlaceTick(row, heights.Tick);
        ShowTick(row, order.KeepsIconPlace ? null : MoveIcon(row, heights.Icon));
    }

    private static Heights HeightsFor(Order order)
    {
        var isSweetOrBug = order.Id <= OrderId.GoodBug;
        if (isSweetOrBug)
            return IsUpright ? OfSweetUpright : OfSweetInWideWindow;
        return new Heights(Icon: 0, Tick: -order.TickDrop);
    }

    // ---- The tick comes ----

    private void ShowTick(SceneObject row, MovedIcon? moved)
    {
        if (row.Find(ObjectiveRow.Tick) is { } tick)
            StartRoutine(LetTickAppear(tick, moved));
    }

    private IEnumerator<Wait> LetTickAppear(SceneObject tick, MovedIcon? moved)
    {
        const float slideTime = 0.2f,
            burstTime = 1.25f;
        // The burst has to be where the icon will stand, so the icon is there already, and slides from its old place
        // only now.
        ParticleSpawner.ParticlePool.Spawn("checkmark", position: tick.Position with { Z = -1 });
        if (moved is not null && moved.Icon != null)
            moved.Icon.DoLocalMove(moved.From, slideTime).From();
        StartClip(BoardClips.Instance.GoalTicked);
        LetGirlCheer();
        yield return Wait.Seconds(burstTime);
        if (tick != null)
            tick.SetActive(true);
    }

    private void LetGirlCheer()
    {
        if (GirlCharacter.Instance is not { } girl || girl == null)
            return;
        if (Board.Goals.AreObjectivesMet())
            girl.OnLevelComplete();
        else
            girl.OnObjectiveComplete();
    }

    // ---- Places in the row ----

    /// <summary>The row's own layout would move the icon back.</summary>
    private static void StopLayout(SceneObject row)
    {
        var layout = row.Get<LayoutGroup>();
        if (layout != null)
            layout.Enabled = false;
    }

    private static void PlaceTick(SceneObject row, float height)
    {
        var tick = row.Find(ObjectiveRow.Tick);
        if (tick != null)
            tick.AnchoredPosition = new Vector2(0, height);
    }

    private static MovedIcon? MoveIcon(SceneObject row, float height)
    {
        var icon = row.Find(ObjectiveRow.Icon);
        if (icon == null)
            return null;
        // The icon may still be falling into place as the last cake, and would end where it stood before.
        Tween.Stop(icon);
        var moved = new MovedIcon(icon, icon.LocalPosition);
        icon.LocalPosition = new Vector3(TickedIconX, height, 0);
        return moved;
    }
}
