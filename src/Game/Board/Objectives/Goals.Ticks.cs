using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The tick in the row of a goal that is met. The number goes, and the icon slides aside to make room.
/// </summary>
public sealed partial class Goals
{
    /// <summary>
    /// An icon that has made room, and where it stood before. It is seen sliding only when the tick comes.
    /// </summary>
    private sealed record MovedIcon(SceneObject Icon, Vector3 From);

    /// <summary>Ticks the row of an objective.</summary>
    /// <param name="text">Its number.</param>
    /// <param name="tick">Height of the tick, from the middle of the icon.</param>
    internal void TickRow(TextView? text, float tick = -25)
    {
        if (text == null)
            return;
        text.Text = "0";
        text.Object.SetActive(false);
        if (text.Object.Parent is not { } row)
            return;
        StopLayout(row);
        StartTick(text, PlaceTick(row, new Vector3(30, 0, 0), new Vector2(0, tick)));
    }

    /// <summary>Ticks a row in which everything has its place already.</summary>
    internal void StartTick(TextView? text) => StartTick(text, moved: null);

    private void StartTick(TextView? text, MovedIcon? moved)
    {
        if (text == null || text.Object.Parent is not { } row)
            return;
        // The number has just gone: where the row keeps its own layout, the icon moves and takes the tick along.
        var layout = row.Get<LayoutGroup>();
        if (layout != null && layout.Enabled)
            layout.Rebuild();
        if (row.Find(ObjectiveRow.Tick) is { } tick)
            StartRoutine(ShowTick(tick, moved));
    }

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

    /// <summary>"0" is seen for a moment.</summary>
    private IEnumerator<Wait> ReplaceNumber(TextView text, SceneObject row, SceneObject tick)
    {
        yield return Wait.Seconds(0.2f);
        text.Object.SetActive(false);
        yield return StartRoutine(ShowTick(tick, MakeRoomForTick(row)));
    }

    private IEnumerator<Wait> ShowTick(SceneObject tick, MovedIcon? moved)
    {
        // The burst has to be where the icon will stand, so the icon is there already, and slides from its old place
        // only now.
        ParticleSpawner.ParticlePool.Spawn("checkmark", position: tick.Position with { Z = -1 });
        if (moved is not null && moved.Icon != null)
            moved.Icon.DoLocalMove(moved.From, 0.2f).From();
        StartClip(BoardClips.Instance.GoalTicked);
        CheerForObjective();
        yield return Wait.Seconds(1.25f);
        if (tick != null)
            tick.SetActive(true);
    }

    private void CheerForObjective()
    {
        if (GirlCharacter.Instance is not { } girl || girl == null)
            return;
        var isAnyOpen = false;
        for (var objective = 0; objective < objectives.Length; objective++)
            isAnyOpen |= objectives[objective] && objective != Objective.Bears;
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

    /// <summary>Where icon and tick of an order stand depends on the size of the icon.</summary>
    private static MovedIcon? MakeRoomForTick(SceneObject row)
    {
        var order = ObjectiveRow.OrderOf(row.Name) is { } id ? Order.Find(id) : null;
        var (icon, tick) = order switch
        {
            { Id: <= OrderId.GoodBug } => IsUpright ? (15f, -15f) : (7.5f, -7f),
            _ => (0f, -(order?.TickDrop ?? 25)),
        };
        Vector3? place = order is { KeepsIconPlace: true } ? null : new Vector3(30, icon, 0);
        return PlaceTick(row, place, new Vector2(0, tick));
    }

    /// <param name="icon">None leaves the icon where it is.</param>
    private static MovedIcon? PlaceTick(SceneObject row, Vector3? icon, Vector2 tick)
    {
        MovedIcon? moved = null;
        var picture = row.Find(ObjectiveRow.Icon);
        if (picture != null && icon is { } place)
        {
            // The icon may still be falling into place as the last cake, and would end where it stood before.
            Tween.Stop(picture);
            moved = new MovedIcon(picture, picture.LocalPosition);
            picture.LocalPosition = place;
        }

        var mark = row.Find(ObjectiveRow.Tick);
        if (mark != null)
            mark.AnchoredPosition = tick;
        return moved;
    }
}
