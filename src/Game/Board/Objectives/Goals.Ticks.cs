using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The tick in the row of a goal that is met. The number goes, and the icon slides aside to make room. Orders are
/// ticked by <see cref="TickOrder"/>, trays by <see cref="TickRowWithLayout"/>, all others by <see cref="TickRow"/>.
/// </summary>
public sealed partial class Goals
{
    /// <summary>
    /// An icon that has made room, and where it stood before. It is seen sliding only when the tick comes.
    /// </summary>
    private sealed record MovedIcon(SceneObject Icon, Vector3 From);

    /// <summary>How far the icon of a ticked row stands to the right of the row's middle.</summary>
    private const float TickedIconX = 30;

    private const float UsualTickHeight = -25;

    /// <summary>Ticks the row of an objective.</summary>
    /// <param name="text">Its number.</param>
    /// <param name="tick">Height of the tick, from the middle of the icon.</param>
    internal void TickRow(TextView? text, float tick = UsualTickHeight)
    {
        if (text == null)
            return;
        text.Text = "0";
        text.Object.SetActive(false);
        if (text.Object.Parent is not { } row)
            return;
        StopLayout(row);
        PlaceTick(row, tick);
        StartTick(row, MoveIcon(row, height: 0));
    }

    /// <summary>Ticks a row that places icon and tick by its own layout.</summary>
    internal void TickRowWithLayout(TextView? text)
    {
        if (text == null || text.Object.Parent is not { } row)
            return;
        // The number has just gone. The icon moves into its place at once, and takes the tick along.
        var layout = row.Get<LayoutGroup>();
        if (layout != null && layout.Enabled)
            layout.Rebuild();
        StartTick(row, moved: null);
    }

    private void StartTick(SceneObject row, MovedIcon? moved)
    {
        if (row.Find(ObjectiveRow.Tick) is { } tick)
            StartRoutine(ShowTick(tick, moved));
    }

    /// <summary>Ticks the row of an order, after its number was seen to reach 0.</summary>
    private void TickOrder(TextView? text)
    {
        if (text == null)
            return;
        text.Text = "0";
        if (text.Object.Parent is not { } row)
            return;
        StopLayout(row);
        if (row.Find(ObjectiveRow.Tick) is { } tick)
            StartRoutine(ReplaceNumber(text, row, tick));
    }

    private IEnumerator<Wait> ReplaceNumber(TextView text, SceneObject row, SceneObject tick)
    {
        const float timeToSeeZero = 0.2f;
        yield return Wait.Seconds(timeToSeeZero);
        text.Object.SetActive(false);
        yield return StartRoutine(ShowTick(tick, MakeRoomForTick(row)));
    }

    private IEnumerator<Wait> ShowTick(SceneObject tick, MovedIcon? moved)
    {
        const float slideTime = 0.2f,
            burstTime = 1.25f;
        // The burst has to be where the icon will stand, so the icon is there already, and slides from its old place
        // only now.
        ParticleSpawner.ParticlePool.Spawn("checkmark", position: tick.Position with { Z = -1 });
        if (moved is not null && moved.Icon != null)
            moved.Icon.DoLocalMove(moved.From, slideTime).From();
        StartClip(BoardClips.Instance.GoalTicked);
        CheerForObjective();
        yield return Wait.Seconds(burstTime);
        if (tick != null)
            tick.SetActive(true);
    }

    private void CheerForObjective()
    {
        if (GirlCharacter.Instance is not { } girl || girl == null)
            return;
        var isAnyOpen = objectives.Where((isOpen, objective) => isOpen && objective != Objective.Bears).Any();
        if (isAnyOpen)
            girl.OnObjectiveComplete();
        else
            girl.OnLevelComplete();
    }

    // ---- Places in the row ----

    /// <summary>The row's own layout would move the icon back.</summary>
    private static void StopLayout(SceneObject row)
    {
        var layout = row.Get<LayoutGroup>();
        if (layout != null)
            layout.Enabled = false;
    }

    /// <summary>Places icon and tick of an order, each kind of icon in its own way.</summary>
    /// <returns>The icon, if it has moved.</returns>
    private static MovedIcon? MakeRoomForTick(SceneObject row)
    {
        var order = ObjectiveRow.OrderOf(row.Name) is { } id ? Order.Find(id) : null;
        var (iconHeight, tickHeight) = HeightsOnceTicked(order);
        PlaceTick(row, tickHeight);
        return order is { KeepsIconPlace: true } ? null : MoveIcon(row, iconHeight);
    }

    /// <summary>Heights in the row, from its middle.</summary>
    private static (float Icon, float Tick) HeightsOnceTicked(Order? order)
    {
        if (order is null)
            return (Icon: 0, Tick: UsualTickHeight);
        var isSweetOrBug = order.Id <= OrderId.GoodBug;
        if (!isSweetOrBug)
            return (Icon: 0, Tick: -order.TickDrop);
        // Sweets and bugs move up a little, and their tick hangs less low.
        return IsUpright ? (Icon: 15, Tick: -15) : (Icon: 7.5f, Tick: -7);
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
